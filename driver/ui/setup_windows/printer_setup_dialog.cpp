#include "driver/ui/setup_windows/printer_setup_dialog.h"

#include "driver/modeldb/loading/load_model.h"
#include "driver/ui/exchange/exchange_client.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/setup_windows/setup_senders.h"

namespace thermui {
namespace {

constexpr int kSend = 178;
constexpr int kRead = 311;
constexpr int kSensorList = 200;
constexpr int kMediaList = 201;
constexpr int kModeList = 202;

// The window edits offsets in temporary parameters. OK copies them to the actual ones.
struct Slot {
  int Own;
  int Real;
};

class PrinterSetupDialog : public SetupWindow {
 public:
  PrinterSetupDialog(PageData& data, int variant) : SetupWindow(data, 255), FVariant(variant) {}

 private:
  template <typename... Variants>
  bool Is(Variants... variants) const {
    return IsOneOf(FVariant, variants...);
  }

  std::vector<Slot> Slots() const {
    if (Is(1))
      return {{"Unit6"_param, "GapLen"_param},
              {"Unit5"_param, "GapOffset"_param},
              {"Unit3"_param, "XOffset"_param},
              {"Unit2"_param, "YOffset"_param},
              {"Switch10"_param, "Switch4"_param}};
    std::vector<Slot> slots{{"Unit6"_param, "YOffset"_param}, {"Unit5"_param, "XOffset"_param}};
    if (Is(4, 8, 14, 15, 17)) slots.push_back({"Unit1"_param, "PeelOff"_param});
    return slots;
  }

  void Init() override {
    if (!Is(10, 18))
      for (const Slot& slot : Slots()) SetParam(slot.Own, Param(slot.Real));
    SetRanges();
    LoadSetupControls();
    Enable({kRead}, Is(3, 10, 15, 18, 19, 20));
    if (Is(9, 13)) Disable({175, 174, 127, 314, 128, 315});
    if (Is(9)) Disable({212});
    if (Is(1, 2)) {
      Disable({343, 211});
      Show({108}, false);
    }
    FillLetters();
    FillLists();
    if (Is(1) && PageWindow()) CopyFromPage(*PageWindow());
    if (Is(3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 15, 20)) Check({118});
    if (Is(14, 15, 17)) Uncheck({212});
    if (Is(15, 17, 20)) Check({108});
    if (Is(20)) Controls().Select(kModeList, 1);
    EnableSensorControls(Controls(), Selection(kModeList), FVariant);
    if (Controls().IsEnabled(kRead)) ReadFromPrinter();
  }

  void SetRanges() {
    const auto setBothWays = [&](int edit, int32_t dots) {
      Bindings().SetLengthRange(edit, -dots, dots);
    };
    if (Is(14)) {
      Bindings().SetLengthRange(173, -60, 99);
      for (const int edit : {175, 174}) setBothWays(edit, 396);
    }
    if (Is(17, 18, 20)) Bindings().SetIntMaximum(110, 15);
    if (Is(20)) {
      setBothWays(175, Param("HDPI"_param) == 203 ? 1340 : 2010);
      setBothWays(174, Param("VDPI"_param) == 203 ? 1424 : 2136);
    }
    if (Is(15)) SetParam("Unit7"_param, std::max(Param("Unit7"_param), Param("VDPI"_param) / 20));
  }

  void FillLetters() const {
    std::u16string letters = u"A";
    if (Is(2, 4, 6, 7, 11, 14, 15, 17, 18, 19)) letters += u"|B";
    if (Is(2, 4, 7, 14, 19) || (Is(11) && Capability("PrinterType"_param) == 12)) letters += u"|C";
    if (Is(4, 19)) letters += u"|D|E|F";
    if (Is(12)) letters += u"|E";
    FillListW(Controls(), 116, letters, 0);
    Enable({116}, !Is(13, 20));
  }

  void FillLists() const {
    Window& window = Controls();
    if (Is(4, 14, 15)) FillListW(window, 204, Translate("Standard|Non-standard"), 0);
    if (Is(4))
      FillListW(window, 208, Translate("DSW Setting Priority|Command Setting Priority"), 0);
    FillListW(window, 203,
              Is(18, 20) ? u"GB18030"
                         : Translate("JIS code|Shift JIS code") + (Is(17) ? u"|Unicode" : u""),
              0);
    Enable({203}, !Is(15, 18, 20));
    FillList(120, 587, Is(17, 18, 19) ? 0 : 1);
    if (Is(14, 15)) {
      FillList(kModeList, Is(14) ? 279 : 236, 1);
      Disable({204});
    }
    FillList(211, Is(20) ? 589 : Is(18) ? 590 : 588, Is(20) ? 2 : 0);
    if (Is(1, 4, 14, 15, 17))
      FillListFromModel(window, kMediaList, GetEscapeTemplate(&Model(), 49), 0);
  }

  void CopyFromPage(const Window& page) const {
    Check({118}, page.IsChecked(118));
    Check({212}, page.IsChecked(116));
    Controls().SetText(110, page.Text(110).substr(0, 9));
    Controls().Select(kMediaList, CheckedRadio(page, {278, 177, 176}));
  }

  void CopyToPage(Window& page) const {
    if (Is(4, 14, 15, 17)) CheckRadio(page, {141, 140, 139}, Selection(kSensorList));
    if (!Is(1)) return;
    CheckRadio(page, {104, 105}, Selection(kSensorList) != 0);
    CheckRadio(page, {278, 177, 176}, Selection(kMediaList));
    page.SetChecked(118, IsChecked(118));
    page.SetChecked(116, IsChecked(212));
  }

  void Apply() override {
    ReadSetupControls();
    if (!Is(11, 18, 20))
      for (const Slot& slot : Slots()) SetParam(slot.Real, Param(slot.Own));
    if (Is(1, 14)) SetParam("MediaType"_param, Selection(kMediaList));
    if (PageWindow()) CopyToPage(*PageWindow());
  }

  void OnCommand(int control, Notification) override {
    if (control == kSend) SendToPrinter();
    if (control == kRead) ReadFromPrinter();
    if (control == kModeList) EnableSensorControls(Controls(), Selection(kModeList), FVariant);
  }

  void SendToPrinter() const {
    if (Is(1, 2, 3, 4, 10, 11, 14, 15, 17, 18, 20))
      SetParam("SensorType"_param, Selection(kSensorList));
    if (Is(1)) SetParam("MediaType"_param, Selection(kMediaList));
    (Is(1, 2) ? SendSetupCommands : SendSetupCommandsShort)(*this, FVariant);
  }

  void ReadFromPrinter() {
    const WaitCursor busy(Controls());
    if (ReadPrinterSettings(Controls(), Data(), FVariant,
                            std::bind_front(QueryMonitorValue, std::cref(Data()))))
      LoadSetupControls();
  }

  const int FVariant;
};

class PrinterSetupVariant16Dialog : public SetupWindow {
 public:
  explicit PrinterSetupVariant16Dialog(PageData& data) : SetupWindow(data, 305) {}

 private:
  void Init() override {
    LoadSetupControls();
    FillList(203, 586, 0);
    FillList(120, 587, 0);
    FillList(kModeList, 582, 1);
    FillList(211, 588, 0);
  }

  void Apply() override { ReadSetupControls(); }

  void OnCommand(int control, Notification) override {
    if (control != kSend) return;
    SetParam("SensorType"_param, Selection(kSensorList));
    SendPrinterSetupVariant16(*this);
  }
};

}  // namespace

void ShowPrinterSetup(Window& owner, PageData& data) {
  const int variant = data.Capability("ConstPar8"_param);
  if (variant == 16)
    PrinterSetupVariant16Dialog(data).ShowModal(owner);
  else if (variant > 0)
    PrinterSetupDialog(data, variant).ShowModal(owner);
}

}  // namespace thermui
