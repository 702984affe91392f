// Mectec coders. The fields of a label are collected, and sent in frames when the job contains the
// quantity.
#pragma once

#include <vector>
#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/mectec/mectec_records.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeMectec = 20;

class TMectecPrinterHandlerClass final : public BrandHandler {
 public:
  TMectecPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool CanQueryStatus() const override { return false; }
  bool UsesBrandParser() const override { return true; }
  bool PrinterSpecificCommand(int type, int argument) override;
  void EndJob() override;

  bool SendLabel(std::string_view quantity);
  bool IsAcknowledged(std::string_view echo);
  std::string Read(size_t count);

  std::vector<MectecFieldItem> FFields;  // their quantity may be in a later job
};

}  // namespace vlm
