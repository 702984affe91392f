// Imaje printers. Their status bytes are requested in groups.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeImaje = 8, kCodeImaje2x = 9;

class TImajePrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsComLanOrLptPort(); }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;

  bool IsComLanOrLptPort() const;
  bool GetStatusFromImaje(int32_t& status) { return AskGroups({1, 2, 4}, status); }
  bool GetStatusFromImaje2x(int32_t& status) { return AskGroups({16, 17}, status); }
  bool AskGroups(std::initializer_list<int> groups, int32_t& status);
  std::optional<std::string> SendImajeStatusQuery(int group);
};

}  // namespace vlm
