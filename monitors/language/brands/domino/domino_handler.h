// Domino coders: a job waits after each label until the coder's counter shows it printed.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeDomino = 17;

class TParseHandlerDomino final : public THookParseHandler {
 public:
  TParseHandlerDomino() : THookParseHandler({kJobHeader, kLabelRecord, kBrandReport, kJobEnd}) {}
};

class TDominoPrinterHandlerClass final : public BrandHandler {
 public:
  TDominoPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool UsesBrandParser() const override { return true; }

  bool GetStatusFromDomino(int32_t& status, PrinterStatusRecord& record);
  void GetQuantityFromDomino();
  void ClearCounterOnDomino();
  std::optional<std::string> Read(size_t capacity);
  bool TakeCounter(std::string_view reply);

  uint16_t FPrinted = 0;
};

}  // namespace vlm
