#include "monitors/language/brands/sato/sato_handler.h"

#include "base/one_of.h"
#include "monitors/language/brands/sato/sato_parsers.h"

namespace vlm {

TSatoPrinterHandlerClass::TSatoPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerSatoHook>();
  if (code == kCodeSatMb)
    FBrandParser = std::make_unique<TParseHandlerSatoMB>();
  else if (IsSatMbi(code))
    FBrandParser = std::make_unique<TParseHandlerSatoMBI>();
  else
    FBrandParser = std::make_unique<TParseHandlerSato>();
}

std::optional<platform::COMMTIMEOUTS> TSatoPrinterHandlerClass::GetPortTimeouts(
    PortKind kind) const {
  if (kind == PortKind::Usb &&
      base::IsOneOf(FProtocolCode.load(), kCodeSatEnh, kCodeSatGt, kCodeSatCg4))
    return {{1, 1, 5, 200, 1}};
  return BrandHandler::GetPortTimeouts(kind);
}

uint32_t TSatoPrinterHandlerClass::GetChunkSize() const {
  if (!IsSatMbi(FProtocolCode) || PortKindFromName(FPort.Name) != PortKind::Usb) return 0;
  return FProtocolCode == kCodeSatMbi ? 24000 : 4000;
}

bool TSatoPrinterHandlerClass::PrinterSpecificCommand(int type, int argument) {
  switch (type) {
    case AwaitAck:
      if (IsPortSupported(FProtocolCode)) WaitForAck();
      return true;
    case AwaitAckOnSerialPort:
      if (PortKindFromName(FPort.Name) == PortKind::Serial) WaitForAck();
      return true;
    case EnterDownloadMode:
      ExchangeWithMark("\002\001MD1\003", "MD");
      return true;
    case LeaveDownloadMode:
      WaitForText("SF", SIZE_MAX);
      ExchangeWithMark({"\002\001SZ\003", 6}, "SZ");  // including the terminating zero
      ExchangeWithMark("\002\001MD0\003", "MD");
      return true;
    case WaitAfterClear:
      Pause(argument);
      return true;
    default:
      return false;
  }
}

void TSatoPrinterHandlerClass::WaitForAck() {
  Ask({.Collects = false,
       .Passes = 25,
       .TimeLimit = 20000,
       .Capacity = 200,
       .Pause = [](int pass, bool) { return pass == 1 ? 0 : 20 * std::max(pass - 3, 1); },
       .IsComplete = [](std::string_view reply) { return Contains(reply, "\006"); }});
}

void TSatoPrinterHandlerClass::ExchangeWithMark(std::string_view command, const std::string& mark) {
  constexpr int kTries = 4;
  constexpr size_t kAnswerSize = 6;
  DiscardInput(100);
  for (int i = 0; i < kTries && Pause(0); ++i)
    if (SendCommand(command) && WaitForText(mark + kAck, kAnswerSize)) return;
}

// Waits for the text. Gives up after `enough` bytes without it.
bool TSatoPrinterHandlerClass::WaitForText(std::string_view text, size_t enough) {
  const auto reply = Ask({.TimeLimit = 20000,
                          .Pause = [](int, bool wasSilent) { return wasSilent ? 250 : 0; },
                          .IsComplete =
                              [&](std::string_view bytes) {
                                return bytes.size() >= enough || Contains(bytes, text);
                              }});
  return reply && Contains(*reply, text);
}

}  // namespace vlm
