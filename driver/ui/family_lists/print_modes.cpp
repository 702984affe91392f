#include "driver/ui/family_lists/print_modes.h"

#include <algorithm>

#include "base/one_of.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/frame/controls.h"

namespace thermui {
namespace {

using base::IsOneOf;

constexpr int kModeList = 152, kModeLabel = 156, kStopList = 150, kModeText = 166;
constexpr int kTransferBox = 108;
constexpr char kSettingsQuery[] = "VLMMG";
constexpr int kModeByte = 4;

// PrintMode by mode and stop position; -1 where the mode has no such position.
constexpr int32_t kPrintModeTable[5][3] = {
    {0, -1, -1}, {1, -1, -1}, {2, 3, 4}, {7, 8, -1}, {5, 6, -1}};

int ModeParam(const PageData& data) {
  const bool inSwitch = data.Family() == 223 && data.Capability("ConstPar5"_param) == 1;
  return inSwitch ? "Switch8"_param : "PauseLabel"_param;
}

std::u16string ModeNames(const PageData& data) {
  return LoadResString(data.Param("CutterTime"_param) == 1 ? 279
                       : data.Family() == 514              ? 582
                                                           : 236);
}

int SelectionBelow(const Window& window, int list, size_t count) {
  const int selected = window.Selection(list);
  return selected >= 0 && static_cast<size_t>(selected) < count ? selected : 0;
}

void FillModes(Window& window, const PageData& data, bool enabled) {
  EnableControls(window, {kModeLabel, kModeList}, enabled);
  FillListW(window, kModeList, ModeNames(data), data.Param(ModeParam(data)));
  FillStopPositions(window, data);
}

std::u16string Field(std::u16string_view list, size_t index) {
  const std::vector<std::u16string> fields = SplitFields(list);
  return index < fields.size() ? fields[index] : u"";
}

class SettingsReply {
 public:
  SettingsReply(const std::string& bytes, PageData& data) : FBytes(bytes), FData(data) {}

  uint8_t operator[](size_t at) const { return static_cast<uint8_t>(FBytes.at(at)); }

  void TakeBytes(size_t first, std::initializer_list<int> params) const {
    for (const int param : params) FData.SetParam(param, (*this)[first++]);
  }
  void TakeShortLengths(size_t first, std::initializer_list<int> params) const {
    for (const int param : params)
      TakeDots(param, static_cast<int8_t>((*this)[first++]), "HDPI"_param);
  }
  void TakeLongLength(size_t at, int param, int resolution) const {
    TakeDots(param, static_cast<int16_t>((*this)[at] << 8 | (*this)[at + 1]), resolution);
  }

 private:
  void TakeDots(int param, int dots, int resolution) const {
    const double tenths = dots * 254.0 / std::max(FData.Param(resolution), 1) + 0.5;
    FData.SetParam(param, static_cast<int32_t>(tenths) - (dots < 0));
  }

  const std::string& FBytes;
  PageData& FData;
};

}  // namespace

void FillModeLists(Window& window, const PageData& data) {
  constexpr int kMethodList = 536;
  FillListW(window, kMethodList, Translate("Direct Thermal|Thermal Transfer|Use Printer Settings"),
            data.Param("GroupCount"_param));
  FillModes(window, data, true);
}

void FillStopPositions(Window& window, const PageData& data) {
  constexpr int kFirstPositionNames = 237;
  const int mode = SelectionBelow(window, kModeList, std::size(kPrintModeTable));
  const auto& row = kPrintModeTable[mode];
  const auto found = std::ranges::find(row, data.Param("PrintMode"_param));
  FillListW(window, kStopList, LoadResString(kFirstPositionNames + mode),
            found == std::end(row) ? 0 : static_cast<int>(found - row));
}

void StoreModeSelection(const Window& window, PageData& data) {
  if (!window.Has(kModeList) || !window.Has(kStopList)) return;
  const int mode = SelectionBelow(window, kModeList, std::size(kPrintModeTable));
  const auto& row = kPrintModeTable[mode];
  data.SetParam(ModeParam(data), mode);
  data.SetParam("PrintMode"_param, row[SelectionBelow(window, kStopList, std::size(row))]);
}

void ShowPrinterMode(Window& window, PageData& data, bool fill, const MonitorQuery& query) {
  const std::optional<std::string> reply = query(kSettingsQuery, 1000, 33);
  const uint8_t mode = reply ? reply->at(kModeByte) : 0;
  if (!fill)
    return window.SetText(kModeText,
                          reply ? Field(ModeNames(data), mode) : Translate("Not connected"));
  if (reply) {
    data.SetParam(ModeParam(data), mode);
    window.SetChecked(kTransferBox, reply->at(1) == 0);
  }
  FillModes(window, data, !reply);
}

void ShowPrinterModeText(Window& window, const MonitorQuery& query) {
  if (const std::optional<std::string> reply = query(kSettingsQuery, 100, 32))
    window.SetText(kModeText, Field(Translate("Continuous|Tear Off|Cutter|Dispense|Print-Cut"),
                                    static_cast<uint8_t>(reply->at(kModeByte))));
}

bool ReadPrinterSettings(Window& window, PageData& data, int kind, const MonitorQuery& query) {
  const auto bytes = query(kSettingsQuery, 1000, IsOneOf(kind, 15, 19, 20) ? 32 : 33);
  if (!bytes) return false;
  const SettingsReply reply(*bytes, data);
  window.SetChecked(kTransferBox, reply[1] == 0);
  data.SetParam("GroupCount"_param, 1 - reply[1]);
  reply.TakeBytes(4, {"Switch15"_param, "Switch7"_param, "Switch8"_param, "Switch9"_param});
  window.Select(116, reply[8] - 'A');
  reply.TakeBytes(10, {"SensorType"_param});
  window.SetChecked(118, reply[11] == 1);
  window.Select(203, reply[12]);
  window.Select(201, reply[13]);
  window.SetChecked(212, reply[14] == 1);
  window.Select(120, reply[15]);
  reply.TakeLongLength(20, "Unit6"_param, "VDPI"_param);
  reply.TakeLongLength(22, "Unit5"_param, "HDPI"_param);
  const bool hasSwitches = IsOneOf(kind, 18, 20);
  reply.TakeShortLengths(hasSwitches ? 26 : 24,
                         {"Unit1"_param, "Unit2"_param, "Unit4"_param, "Unit3"_param});
  if (hasSwitches) {
    reply.TakeBytes(24, {"Switch14"_param, "Switch10"_param});
  } else {
    window.Select(204, reply[28]);
    reply.TakeShortLengths(29, {"Unit7"_param});
  }
  window.Select(211, reply[30]);
  if (kind == 18) reply.TakeShortLengths(31, {"Unit7"_param});
  EnableSensorControls(window, reply[kModeByte], kind);
  return true;
}

void EnableSensorControls(Window& window, int type, int kind) {
  if (!IsOneOf(kind, 15, 18, 20)) return;
  const bool hasOffsets = kind != 20;
  EnableControls(window, {319, 173, 131}, type == 1 && hasOffsets);
  EnableControls(window, {308, 205}, type == 2);
  EnableControls(window, {321, 210, 114}, type == 2 && hasOffsets);
  EnableControls(window, {309, 206}, type == 3);
  EnableControls(window, {320, 172, 112}, type == 3 && hasOffsets);
  EnableControls(window, {310, 207}, type == 4 && hasOffsets);
}

}  // namespace thermui
