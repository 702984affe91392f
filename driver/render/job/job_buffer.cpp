#include "driver/render/job/job_buffer.h"

#include <algorithm>
#include <numeric>

#include "base/ascii.h"
#include "base/crc.h"
#include "base/fixed_text.h"
#include "base/one_of.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/context/job_output.h"

namespace thermdrv {
namespace {

constexpr std::string_view kLengthMarker = "[]";
constexpr std::string_view kLineEnd = "\r\n";

// Families, named after what they do with the buffer.
constexpr int32_t kFormAsFile = 231;
constexpr int32_t kFormInBlocks = 512;
constexpr int32_t kLengthOfEachPage = 510;
constexpr int32_t kBlockSize = 1000;

bool AsksForBinaryLength(DriverPdev& pdev) {
  return pdev.Param("ConstPar8"_param) == 13;
}

uint8_t ByteSum(std::string_view bytes) {
  return static_cast<uint8_t>(std::accumulate(bytes.begin(), bytes.end(), 0));
}

std::string BigEndian(int32_t value) {
  return {static_cast<char>(value >> 24), static_cast<char>(value >> 16),
          static_cast<char>(value >> 8), static_cast<char>(value)};
}

// Returns the size of the buffer's messages to the language monitor, which the printer does not
// receive.
int32_t MonitorBytes(const DriverPdev& pdev) {
  constexpr int32_t kOfAPage = 40;
  constexpr int32_t kOfTheFirstPage = 718;
  if (!IsBidi(pdev) || pdev.LabelProgramJob) return 0;
  return pdev.UniquePageNum == 1 ? kOfTheFirstPage : kOfAPage;
}

// Returns the length in the form that the language expects. `rest` begins with the marker.
std::string LengthText(DriverPdev& pdev, int32_t whole, int32_t rest) {
  if (AsksForBinaryLength(pdev)) return BigEndian(rest - 7);
  switch (pdev.Family()) {
    case 209:
      return std::to_string(rest - 3);
    case 502:
      return FormatDecimalPadded(whole - 4, 6);
    case kLengthOfEachPage:
      return FormatDecimalPadded(whole - MonitorBytes(pdev) - 7, 7);
    case kFormInBlocks:
      return std::to_string((rest - 2 + kBlockSize - 1) / kBlockSize).append(kLineEnd);
    default:
      return BigEndian(rest - 7);
  }
}

// Returns a line with a block of data. It ends with a marker at which the monitor waits for the
// printer.
std::string BlockLine(size_t number, std::string_view block) {
  std::string line =
      "^0$FT" + std::to_string(number) + '\t' + std::to_string(ByteSum(block)) + '\t';
  for (const char byte : block) {
    line += static_cast<char>('A' + (static_cast<int8_t>(byte) >> 4));
    line += static_cast<char>('A' + (byte & 0xF));
  }
  return line.append(kLineEnd).append(kMonitorMarker) + '\x06';
}

void WriteWithLength(DriverPdev& pdev, std::string_view job) {
  const size_t at = job.find(kLengthMarker);
  if (at == std::string_view::npos) {
    SpoolWrite(pdev, job, Markers::Keep);
    return;
  }
  const Markers markers = pdev.Family() == kLengthOfEachPage ? Markers::Keep : Markers::Escape;
  const auto size = static_cast<int32_t>(job.size());
  SpoolWrite(pdev, job.substr(0, at), markers);
  SpoolWrite(pdev, LengthText(pdev, size, size - static_cast<int32_t>(at)), markers);

  const std::string_view rest = job.substr(at + kLengthMarker.size());
  if (pdev.Family() != kFormInBlocks) {
    SpoolWrite(pdev, rest, markers);
    return;
  }
  for (size_t start = 0; start < rest.size(); start += kBlockSize)
    SpoolWrite(pdev, BlockLine(start / kBlockSize + 1, rest.substr(start, kBlockSize)), markers);
}

std::string FormFileName(const DriverPdev& pdev) {
  constexpr size_t kLongestName = 8;
  const JobInfoRecord& info = pdev.JobInfo;
  std::string name(
      base::TextOf(pdev.LabelProgramMode == kExportToNamedForm ? info.NamedFormName : info.FormName)
          .substr(0, kLongestName));
  for (char& c : name) c = base::ToUpper(c);
  return name + ".FMT";
}

// Writes a form as a file. If it contains bytes above 127, it cannot be defined by commands. Then
// it is sent as a download without the line with its name.
void WriteAsFile(DriverPdev& pdev, std::string_view job) {
  if (std::ranges::any_of(job, [](char byte) { return byte & 0x80; })) {
    const std::string name = FormFileName(pdev);
    const size_t at = job.find(name);
    const bool named = at != std::string_view::npos;
    const auto afterName = [&](size_t skipped) {
      return job.substr(std::min(at + name.size() + skipped, job.size()));
    };
    const auto checksum = static_cast<uint8_t>(named ? -ByteSum(afterName(3)) : 0);
    std::string header;
    for (const std::string& line :
         {std::string("! CISDFCRC16"),
          FormatHexDigits(base::Crc16Xmodem(0, job.data(), job.size()), 4), name,
          FormatHexDigits(static_cast<uint32_t>(job.size()), 8), FormatHexDigits(checksum, 4)})
      header.append(line).append(kLineEnd);
    SpoolWrite(pdev, header, Markers::Keep);
    if (named) job = afterName(2);
  }
  SpoolWrite(pdev, job, Markers::Keep);
}

}  // namespace

bool NeedsJobBuffer(DriverPdev& pdev) {
  const int32_t family = pdev.Family();
  if (family == 502 || family == kLengthOfEachPage) return true;
  if (!IsLabelProgramMode1Or4(pdev)) return false;
  if (family == kFormAsFile) return true;
  const bool storesForms = pdev.Param("ExpEnabled"_param) || ModelSendsVariables(pdev);
  return storesForms &&
         (base::IsOneOf(family, 209, 217, 505, kFormInBlocks) || AsksForBinaryLength(pdev));
}

void StartJobBuffer(DriverPdev& pdev) {
  if (NeedsJobBuffer(pdev) && !pdev.Writer.Buffering()) pdev.Writer.StartBuffering();
}

void FlushJobBuffer(DriverPdev& pdev) {
  const std::string job = pdev.Writer.TakeBuffer();
  if (pdev.Family() == kFormAsFile)
    WriteAsFile(pdev, job);
  else
    WriteWithLength(pdev, job);
  pdev.Writer.StartBuffering();
}

}  // namespace thermdrv
