#include "monitors/language/brands/kiaro/kiaro_handler.h"

#include <system_error>
#include "base/one_of.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/language/brands/kiaro/kiaro_binding.h"
#include "monitors/language/brands/status_list.h"
#include "platform/driver_details.h"
#include "platform/files.h"

namespace vlm {
namespace {

using platform::DriverDetails;

constexpr int32_t kFirstError = 1000, kWrongModel = 0x7FFF;

bool IsKiaro(TwoWayProtocolCode code) {
  return base::IsOneOf(code, kCodeKiaro, kCodeSwiftColor, kCodeKiaro2);
}

// Returns the path of the driver's first file whose name contains the text, or an empty path.
std::filesystem::path FindDependentFile(const DriverDetails& driver, const std::u16string& part) {
  for (const std::u16string& file : driver.DependentFiles)
    if (file.find(part) != file.npos) return platform::NativePath(file);
  return {};
}

Library LoadDependentDll(const DriverDetails& driver, const std::u16string& part) {
  return LoadLibrary(FindDependentFile(driver, part));
}

// Returns the first line of the file. It is empty when the file cannot be read, because the library
// may work without it.
std::u16string FirstLine(const std::filesystem::path& path) try {
  const std::string text = base::ReadWholeFile(path);
  return base::DecodeBytes(UpToZero(text).substr(0, text.find_first_of("\r\n")));
} catch (const std::system_error&) {
  return {};
}

void LogConditions(TLog& log, const SdkStatusBlock& block) {
  log.LogHex("Main status:", block.MainStatus);
  if ((block.MainStatus & 0xFF) == 4) log.LogText("Printing :");
  for (const uint16_t code : block.Errors)
    if (code != 0) log.LogHex("Error :", code);
  for (const uint16_t code : block.Warnings)
    if (code != 0) log.LogHex("Warning :", code);
}

}  // namespace

bool TKiaroPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int version) {
  if (!IsKiaro(code)) return NoStatus(status);
  if (version < 2) return false;
  status = GetStatusFromKiaro(record, code, false);
  return status != NoAnswer;
}

void TKiaroPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode code,
                                                          HandlerActivity& activity, int event,
                                                          bool&) {
  if (IsReportOrJobEnd(event) || !IsKiaro(code)) return;
  record.Status = GetStatusFromKiaro(record, code, true);
  if (record.Status >= kFirstError) activity = HandlerActivity::PrinterInError;
}

bool TKiaroPrinterHandlerClass::PrinterSpecificCommand(int type, int argument) {
  return type == TimedWait && Pause(argument);
}

int32_t TKiaroPrinterHandlerClass::GetStatusFromKiaro(PrinterStatusRecord& record,
                                                      TwoWayProtocolCode code, bool checksModel) {
  const LogScope log(FLog, "GetStatusFromKiaro");
  FLog.LogValue("Bidir Type", code);
  const int32_t status = AskLibrary(record, code, checksModel);
  FLog.LogValue("sts:", status);
  return status;
}

int32_t TKiaroPrinterHandlerClass::AskLibrary(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                              bool checksModel) {
  const auto fail = [&](const char* text) {
    FLog.LogText(text);
    platform::SetLastError(platform::ERROR_READ_FAULT);
    return NoAnswer;
  };
  const DriverDetails driver =
      platform::GetDriverDetails(platform::PrinterHandleGuard(FPort.PrinterName.c_str()).Get())
          .value_or(DriverDetails());
  Library library = LoadDependentDll(driver, u"CFLib.dll");
  if (!library) return fail("LoadDependentDll Failed");
  CKiaroBiDir sdk(std::move(library), FLog);
  if (!sdk.OpenSdkPort(FirstLine(FindDependentFile(driver, driver.Manufacturer + u" OP.ini")),
                       FPort.Name,
                       base::ToUtf16(FindDependentFile(driver, driver.Name + u".ini").native())))
    return fail("Open port FAILED");
  CKiaroBiDir::Levels levels;
  const auto block = sdk.GetSdkStatus(levels);
  if (!block) return fail("Status Retrival FAILED");
  FLog.LogFromPrinter({reinterpret_cast<const char*>(&*block), sizeof *block});
  FLog.LogText("Status Received");
  LogConditions(FLog, *block);

  size_t word = kFirstLevelWord;
  for (const size_t level : {1, 2, 3, 0, 4}) record.StatusWords[word++] = levels[level];
  if (checksModel && !(code == kCodeSwiftColor ? sdk.IsModelW() : sdk.IsModelX()))
    return record.StatusWords[0] = kWrongModel;
  return DecodeKiaroStatus(*block, code == kCodeKiaro2, record);
}

}  // namespace vlm
