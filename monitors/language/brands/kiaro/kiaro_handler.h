// Kiaro colour label printers. Their vendor's library is loaded for each status request.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeKiaro = 29, kCodeSwiftColor = 30, kCodeKiaro2 = 38;

class TKiaroPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return true; }
  bool RetryStartWhileBusy() const override { return true; }
  bool MustDeleteJob() const override { return PortKindFromName(FPort.Name) != PortKind::Usb; }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool PrinterSpecificCommand(int type, int argument) override;

  int32_t GetStatusFromKiaro(PrinterStatusRecord& record, TwoWayProtocolCode code,
                             bool checksModel);
  int32_t AskLibrary(PrinterStatusRecord& record, TwoWayProtocolCode code, bool checksModel);
};

}  // namespace vlm
