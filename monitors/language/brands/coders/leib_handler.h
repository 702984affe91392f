// Leib coders. Their answer to each marked block is read and discarded.
#pragma once

#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/coders/coder_parsers.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeLeib = 26;

class TLeibPrinterHandlerClass final : public BrandHandler {
 public:
  TLeibPrinterHandlerClass(Port& port, TwoWayProtocolCode code) : BrandHandler(port, code) {
    FHookParser = std::make_unique<TParseHandlerLeib>();
  }

 private:
  bool UsesBrandParser() const override { return true; }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&,
                                 int event, bool&) override {
    if (event == kBlockEnd.Id) DiscardLeibReply();
  }

  void DiscardLeibReply() {
    Ask({.Passes = 5,
         .TimeLimit = 100,
         .Capacity = 256,
         .Pause = PauseBetweenReads(20),
         .IsComplete = [](std::string_view) { return true; }});
  }
};

}  // namespace vlm
