// Markem coders. They receive XML files, which the job contains between "START_FILE:" and
// ":END_FILE".
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeMarkemXml = 21;

class TParseHandlerMarkemXML final : public TParseHandler {
 public:
  // The files are collected in `file`.
  explicit TParseHandlerMarkemXML(std::string& file);
  Rest BlockRest(std::string_view data, const Pattern& pattern) override;

 private:
  std::string& FFile;
};

class TMarkemXMLPrinterHandlerClass final : public BrandHandler {
 public:
  TMarkemXMLPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool CanQueryStatus() const override { return false; }
  bool PrinterSpecificCommand(int type, int argument) override;
  bool FinishData() override;
  void EndJob() override { FFile.clear(); }

  std::string FFile;
};

}  // namespace vlm
