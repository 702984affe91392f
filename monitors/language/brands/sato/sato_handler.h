// Sato printers. A job waits while the printer is busy. Some models acknowledge each label. The
// driver's tools communicate with the printers by separate requests.
#pragma once

#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/sato/sato_status.h"

namespace vlm {

class TSatoPrinterHandlerClass final : public BrandHandler {
 public:
  TSatoPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

  std::optional<bool> GetBrandValue(std::u16string_view name, std::span<char> output,
                                    size_t& returned) override;

 private:
  std::optional<platform::COMMTIMEOUTS> GetPortTimeouts(PortKind kind) const override;
  uint32_t GetChunkSize() const override;
  uint32_t GetChunkDelay() const override { return GetChunkSize() > 0 ? 1000 : 0; }
  bool UsesBrandParser() const override { return IsSatMbi(FProtocolCode); }
  void EndJob() override { FQueryMark = FJob.BytesSent + 1; }
  bool PrinterSpecificCommand(int type, int argument) override;
  void WaitForAck();
  void ExchangeWithMark(std::string_view command, const std::string& mark);
  bool WaitForText(std::string_view text, size_t enough);

  // Defined in sato_queries.cpp:
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool IsQueryDue();
  std::optional<std::string> StatusRequest(std::string_view command, TwoWayProtocolCode code);
  bool GetEnqStatus(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code);
  bool GetExtendedStatus(int32_t& status, PrinterStatusRecord& record);
  int32_t WaitUntilReady();

  // Defined in sato_requests.cpp:
  bool TableExchange(std::string_view command, bool hasReply, std::span<char> output,
                     size_t& returned);
  bool ClearExchange(const std::string& command, std::span<char> output, size_t& returned);

  bool FSkipsNextWait = true;
  // Number of bytes of the job that had been sent when the printer last allowed it to continue.
  std::optional<uint64_t> FQueryMark = 1;
};

}  // namespace vlm
