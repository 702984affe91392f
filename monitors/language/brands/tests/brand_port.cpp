#include "monitors/language/brands/tests/brand_port.h"

#include <malloc.h>
#include "base/text.h"
#include "monitors/language/two_way_requests.h"
#include "monitors/tests/label_printer.h"

namespace vlm::testing {

using namespace platform;

namespace {

constexpr DOC_INFO_1 kDocument{u"Label.Design.LBL", nullptr, u"RAW"};

}  // namespace

size_t HeapInUse() {
  const struct mallinfo2 heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

BrandPort::BrandPort() {
  EXPECT_TRUE(AddPrinterDriverW({.pName = u"Thermal"}));
}

BrandPort::~BrandPort() {
  FRecord.reset();
  FPrinter = {};
  StopSpooler();
}

void BrandPort::Connect(TwoWayProtocolCode code, Printer printer, const std::u16string& portName) {
  const std::u16string name = base::ToUtf16("Printer " + std::to_string(code));
  if (name != FPrinterName || FDeletionTime) {
    if (!PrinterHandleGuard(name.c_str()))
      monitors::testing::AddLabelPrinter(name, u"LPT1:", u"Thermal", "ORVT104L300", code);
    FPrinter = PrinterHandleGuard((FPrinterName = name).c_str());
    // The document is never ended, because the spooler would then delete the job itself.
    FJob = StartDocPrinterW(FPrinter.Get(), 1, &kDocument);
  }
  FDeletionTime.reset();
  FPort = new ScriptedPort;
  FPort->Answer = std::move(printer);
  FRecord.emplace(std::unique_ptr<CSystem>(FPort), portName, name);
  FHandler = FRecord->FindOrCreateHandler(code, MonitorPortRecord::Purpose::Job);
}

bool BrandPort::Start() {
  return FHandler->StartDocument(FPrinterName.c_str(), FJob, 1, &kDocument);
}

bool BrandPort::LosePatience() {
  if (FPort->Time >= FPatience && !FDeletionTime) {
    FDeletionTime = FPort->Time;
    SetJobW(FPrinter.Get(), FJob, 0, nullptr, JOB_CONTROL_DELETE);
  }
  return FDeletionTime.has_value();
}

bool BrandPort::Print(std::string_view job, size_t cut) {
  FPort->BeforeRead = [this, before = FPort->BeforeRead] {
    LosePatience();
    if (before) before();
  };
  if (!Start()) return false;
  for (std::string_view piece : {job.substr(0, cut), job.substr(cut)})
    for (size_t taken = 0; !piece.empty() && !LosePatience(); piece.remove_prefix(taken))
      if (!FHandler->WritePortData(piece, taken) || taken == 0) FPort->Sleep(200);
  return FHandler->EndDocument() && !FDeletionTime;
}

PrinterStatusRecord BrandPort::AskStatus() {
  PrinterStatusRecord record;
  FHandler->GetPrinterStatus(record, 5, 0);
  return record;
}

std::string BrandPort::Request(std::u16string_view name) {
  std::string reply(100, '\0');
  size_t returned = 0;
  EXPECT_TRUE(AnswerRequest(*FRecord, name, reply, returned));
  return reply.substr(0, returned);
}

std::string BrandPort::JobText() const {
  JOB_INFO_1 job[50];
  uint32_t needed = 0;
  return GetJobW(FPrinter.Get(), FJob, 1, job, sizeof job, &needed) && job->pStatus
             ? base::ToUtf8(job->pStatus)
             : "";
}

}  // namespace vlm::testing
