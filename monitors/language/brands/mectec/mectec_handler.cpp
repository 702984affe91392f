#include "monitors/language/brands/mectec/mectec_handler.h"

#include <utility>
#include "monitors/language/brands/mectec/mectec_frames.h"

namespace vlm {

TMectecPrinterHandlerClass::TMectecPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FBrandParser = std::make_unique<TParseHandlerMectec>();
}

bool TMectecPrinterHandlerClass::PrinterSpecificCommand(int type, int) {
  if (type == QuantityRecord) return SendLabel(Slice(KeptBlock(), 9, 10));
  if (auto field = ReadMectecField(type, KeptBlock())) FFields.push_back(std::move(*field));
  return true;  // an invalid record is dropped, because waiting would not help
}

void TMectecPrinterHandlerClass::EndJob() {
  if (IsJobStopped()) FFields.clear();  // otherwise they would be printed on another job's label
}

// Sends the label. If the coder does not acknowledge a frame, the next one is still sent.
bool TMectecPrinterHandlerClass::SendLabel(std::string_view quantity) {
  for (const MectecFrame& frame : MectecLabelFrames(std::exchange(FFields, {}), quantity)) {
    if (!SendAll(frame.Bytes) || !Pause(frame.Pause)) {
      BreakJobForLostConnection();
      return false;
    }
    if (!IsAcknowledged(frame.Echo)) Pause(200);
  }
  return Pause(300);
}

bool TMectecPrinterHandlerClass::IsAcknowledged(std::string_view echo) {
  std::string answer = Read(3);
  const std::string_view verdict = Slice(answer, 2);
  if (verdict != "A") {
    if (verdict == "N")
      Read(3);
    else
      Pause(200);
    return false;
  }
  answer += Read(5);
  return Slice(answer, 3, 2) == echo && Slice(answer, 5, 2) == MectecChecksum(Slice(answer, 1, 4));
}

std::string TMectecPrinterHandlerClass::Read(size_t count) {
  return Ask({.Passes = 100,
              .TimeLimit = UINT32_MAX,
              .Capacity = count,
              .Pause = [](int, bool) { return 100; },
              .IsComplete = [count](std::string_view bytes) { return bytes.size() == count; }})
      .value_or("");
}

}  // namespace vlm
