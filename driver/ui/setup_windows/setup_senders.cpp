#include "driver/ui/setup_windows/setup_senders.h"

#include "driver/modeldb/text/numbers.h"

namespace thermui {
namespace {

constexpr int kAcross = "HDPI"_param;
constexpr int kDown = "VDPI"_param;

// For negative numbers, the printers expect the two's complement minus 2.
int32_t Signed(int32_t value) {
  return value < 0 ? value - 2 : value;
}

class Block {
 public:
  explicit Block(size_t size) : FBytes(size, '\0') {}

  void Byte(size_t at, int32_t value) { FBytes.at(at) = static_cast<char>(value); }
  void Word(size_t at, int32_t value) {
    Byte(at, value >> 8);
    Byte(at + 1, value);
  }
  const std::string& Bytes() const { return FBytes; }

 private:
  std::string FBytes;
};

int32_t TruncatedDots(const SetupWindow& window, int length, int resolution) {
  return Truncate(window.Param(length) / 2.54 * window.Param(resolution) / 100);
}

int32_t RoundedDots(const SetupWindow& window, int length, int resolution) {
  return Truncate(static_cast<double>(window.Param(length)) * window.Param(resolution) / 254 + 0.5);
}

// Writes the height, the width and the two offsets, which have the same order in all binary blocks.
void PutPage(Block& block, size_t at, const SetupWindow& window, decltype(RoundedDots) dots,
             int yOffset = "YOffset"_param, int xOffset = "XOffset"_param) {
  block.Word(at, dots(window, "PageHeight"_param, kDown));
  block.Word(at + 2, dots(window, "PageWidth"_param, kAcross));
  block.Word(at + 4, Signed(dots(window, yOffset, kDown)));
  block.Word(at + 6, Signed(dots(window, xOffset, kAcross)));
}

std::string Frame(const SetupWindow& window, const std::string& settings, const char* lineEnd) {
  const std::string lead = window.Param("Switch5"_param) != 0 ? "^" : "\033";
  return lead + "A" + lineEnd + lead + "PG" + settings + lineEnd + lead + "Z";
}

void SendFrame(const SetupWindow& window, const std::string& frame) {
  window.Send(u"SET RS232", frame);
}

void PutShortModes(Block& block, const SetupWindow& window, int v) {
  const int32_t speed = window.Param("Speed"_param);
  const int32_t darkness = window.Param("Darkness"_param);
  const int32_t sensor = window.Param("SensorType"_param);
  const int mode = window.Selection(202);
  const int letter = std::max(window.Selection(116), 0);
  if (IsOneOf(v, 3, 10, 11, 14, 15, 18, 20)) block.Byte(0, !window.IsChecked(108));
  block.Byte(2, v == 11 ? speed / 5 - 4 : v == 17 ? speed * 2 - 1 : speed - 2);
  if (IsOneOf(v, 2, 3, 10, 14, 15, 18, 20)) block.Byte(3, mode);
  if (v == 17) block.Byte(3, mode == 2 ? 3 : mode);
  if (v == 11) block.Byte(3, 3 * mode);
  if (IsOneOf(v, 3, 4, 10, 14, 15, 18, 20)) block.Byte(4, window.Selection(205));
  if (IsOneOf(v, 3, 4, 10, 11, 14, 15, 17, 18, 20)) block.Byte(5, window.Selection(206));
  if (IsOneOf(v, 3, 4, 10, 15)) block.Byte(6, window.Selection(207));
  block.Byte(7, v == 10 ? darkness >= 0 : 'A' + (v == 12 ? 4 : 1) * letter);
  block.Byte(8, v == 10 && darkness < 0 ? -darkness : darkness);
  if (IsOneOf(v, 3, 4, 10, 11, 17, 18, 20)) block.Byte(9, sensor);
  if (IsOneOf(v, 14, 15)) block.Byte(9, sensor + (sensor >= 3));
  block.Byte(10, window.IsChecked(118));
  block.Byte(11, IsOneOf(v, 18, 20) ? 4 : window.Selection(203));
  if (IsOneOf(v, 4, 14, 15)) block.Byte(12, window.Selection(201));
  if (!IsOneOf(v, 9, 17, 18)) block.Byte(13, window.IsChecked(212));
  block.Byte(14, window.Selection(120));
}

void PutShortAdjustments(Block& block, const SetupWindow& window, int v) {
  const auto putOffsets = [&](size_t at) {
    for (const int offset : {"Unit1"_param, "Unit2"_param, "Unit4"_param, "Unit3"_param})
      block.Byte(at++, Signed(RoundedDots(window, offset, kDown)));
  };
  const int32_t gap = RoundedDots(window, "Unit7"_param, kDown);
  if (IsOneOf(v, 3, 4, 10, 14, 15)) putOffsets(23);
  if (IsOneOf(v, 17, 18, 20)) {
    block.Byte(23, window.LeadingNumber(213, 9));
    block.Byte(24, window.LeadingNumber(110, 9));
  }
  if (v == 18) putOffsets(25);
  if (IsOneOf(v, 4, 14, 15)) block.Byte(27, window.Selection(204));
  if (IsOneOf(v, 4, 15, 19)) block.Byte(28, gap);
  if (v != 14) block.Byte(29, window.Selection(211));
  if (v == 4) block.Byte(30, window.Selection(208));
  if (v == 18) block.Byte(30, gap);
}

}  // namespace

bool HasModeLists223(const PageData& data) {
  return data.Family() == 223 && data.Capability("ConstPar5"_param) == 1;
}

void SendModelSetupCommands(const SetupWindow& window) {
  const int mode = window.Selection(152);
  Block block(29);
  if (HasModeLists223(window.Data())) {
    block.Byte(0, !window.IsChecked(108));
    block.Byte(3, mode);
  }
  block.Byte(2, window.Param("Speed"_param) - 2);
  // The modes that stop the label have separate bytes for the position and for its offset.
  if (mode >= 2 && mode <= 4) {
    block.Byte(2 + mode, window.Selection(150));
    block.Byte(22 + mode, Signed(TruncatedDots(window, "GapOffset"_param, kDown)));
  }
  block.Byte(7, 'A' + window.Param("MediaType"_param));
  block.Byte(8, window.Param("Darkness"_param));
  block.Byte(9, window.Param("SensorType"_param));
  PutPage(block, 15, window, TruncatedDots);
  block.Byte(23, Signed(TruncatedDots(window, "PeelOff"_param, kDown)));
  SendFrame(window, Frame(window, block.Bytes(), "\r\n") + '\0');
}

void SendSetupCommands(const SetupWindow& window, int variant) {
  std::string text;
  const auto put = [&](int32_t value, int width = 1) { text += FormatDecimalPadded(value, width); };
  const auto putOffset = [&](int length, int width) {
    text += window.Param(length) < 0 ? '-' : '+';
    put(std::abs(TruncatedDots(window, length, kDown)), width);
  };
  put(window.Param("Speed"_param));
  put(window.Param("Darkness"_param));
  const int32_t letter = variant == 1 ? window.Param("MediaType"_param) : window.Selection(116);
  if (letter >= 0 && letter <= 2) text += "ABC"[letter];
  put(window.Selection(113) + 1);
  put(window.IsChecked(118));
  put(window.Selection(203));
  put(window.IsChecked(212));
  put(window.Selection(120));
  put(TruncatedDots(window, "PageHeight"_param, kDown), 4);
  put(TruncatedDots(window, "PageWidth"_param, kDown), 4);
  for (const int offset : {"Unit6"_param, "Unit5"_param}) putOffset(offset, 3);
  for (const int offset : {"Unit1"_param, "Unit2"_param, "Unit3"_param}) putOffset(offset, 2);
  put(std::abs(window.LeadingNumber(110, 7)), 3);
  constexpr int kCodes[] = {0, 1, 10, 11, 20, 30, 40};
  const size_t chosen = window.Selection(115);
  put(chosen < std::size(kCodes) ? kCodes[chosen] : 0, 2);
  put(window.Param("SensorType"_param) == 1);
  SendFrame(window, Frame(window, text, ""));
}

void SendSetupCommandsShort(const SetupWindow& window, int variant) {
  Block block(IsOneOf(variant, 4, 14, 15, 18) ? 31 : 30);
  PutShortModes(block, window, variant);
  PutPage(block, 15, window, RoundedDots, "Unit6"_param, "Unit5"_param);
  PutShortAdjustments(block, window, variant);
  SendFrame(window, Frame(window, block.Bytes(), "\r\n"));
}

void SendPrinterSetupVariant16(const SetupWindow& window) {
  Block block(30);
  block.Byte(0, 1);
  block.Byte(2, window.Param("Speed"_param) - 2);
  block.Byte(3, window.Selection(202));
  block.Byte(4, window.Selection(324) + 'A');
  block.Byte(5, window.Selection(326) + 1);
  block.Byte(6, window.Selection(328) + 'A');
  block.Byte(7, window.Selection(330) + 1);
  block.Byte(8, window.Param("SensorType"_param));
  block.Byte(9, window.IsChecked(118));
  block.Byte(10, window.Selection(203));
  block.Byte(13, window.Selection(120));
  PutPage(block, 14, window, TruncatedDots);
  block.Word(22, Signed(TruncatedDots(window, "FormEdge"_param, kDown)));
  block.Word(24, Signed(TruncatedDots(window, "GapLen"_param, kAcross)));
  block.Byte(29, window.Selection(211));
  SendFrame(window, Frame(window, block.Bytes(), "\r\n"));
}

}  // namespace thermui
