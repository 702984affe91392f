#include "monitors/language/brands/markem/markem_handler.h"

namespace vlm {
namespace {

constexpr Pattern kFileStart{1000, "START_FILE:", kOpenEndedBlock, EndsWithAction | Removed, 1000,
                             1000, false};
constexpr std::string_view kFileEnd = ":END_FILE";

}  // namespace

TParseHandlerMarkemXML::TParseHandlerMarkemXML(std::string& file)
    : TParseHandler({kFileStart}), FFile(file) {}

TParseHandler::Rest TParseHandlerMarkemXML::BlockRest(std::string_view data, const Pattern&) {
  const size_t before = FFile.size();
  const size_t inData = data.find(kFileEnd);
  FFile += data.substr(0, inData == data.npos ? inData : inData + kFileEnd.size());
  // The first part of the terminator may be in the previous data.
  const size_t end = FFile.find(kFileEnd, before - std::min(before, kFileEnd.size()));
  if (end == FFile.npos) return {data.size(), false};
  FFile.resize(end);
  return {end + kFileEnd.size() - before, true};
}

TMarkemXMLPrinterHandlerClass::TMarkemXMLPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FBrandParser = std::make_unique<TParseHandlerMarkemXML>(FFile);
}

bool TMarkemXMLPrinterHandlerClass::PrinterSpecificCommand(int, int) {
  const LogScope log(FLog, "PrinterSpecificCommand");
  if (!SendAll(FFile)) {
    BreakJobForLostConnection();
    return false;
  }
  FFile.clear();
  Ask({.Passes = 1, .Pause = [](int, bool) { return 1000; }});  // the answer is not needed
  return true;
}

bool TMarkemXMLPrinterHandlerClass::FinishData() {
  if (!FFile.empty()) BreakJob(u"The job ends within a file.");
  return FFile.empty();
}

}  // namespace vlm
