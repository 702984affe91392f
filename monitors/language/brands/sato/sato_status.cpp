#include "monitors/language/brands/sato/sato_status.h"

#include <algorithm>
#include <cstring>
#include "base/fixed_text.h"
#include "base/text.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/status/status_record.h"
#include "platform/mapped_file.h"
#include "platform/types.h"

namespace vlm {
namespace {

using platform::SharedMemory;

constexpr uint32_t ERROR_OUT_OF_PAPER = 28;

// The meaning of the status characters. All characters that are not listed are errors with the code
// ERROR_NOT_READY.
struct Classes {
  std::string_view Ready, Busy, QuietErrors;
};
constexpr Classes kNormal{"!\"%&)*-.01456ABEGHKMNQSTW", "#$'(+,/2378@CDIJOPUVc", "abdefgjkoq"};
constexpr Classes kNormalMbi{"AGS", "01234BCDEHIJKMNOPQTUVW", "abcdefgjk"};
constexpr Classes kSynchronous{"ABCD", "GHIJMNOPSTUV", ""};
constexpr Classes kSynchronousMbi{"A", "BCDGHIJMNOPSTUV", ""};

bool IsAmong(char c, std::string_view characters) {
  return characters.find(c) != characters.npos;
}

SatoState Error(uint32_t error) {
  platform::SetLastError(error);
  return SatoState::Error;
}

std::string_view BytesOf(const SharedMemory& memory) {
  return {reinterpret_cast<const char*>(memory.Data()), memory.Size()};
}

}  // namespace

SatoState ClassifySatoStatus(TwoWayProtocolCode code, char first, char second, bool isSynchronous) {
  if (code == kCodeSatGt) {
    if (!IsAmong(first, isSynchronous ? "12346" : "012346"))
      return Error(platform::ERROR_NOT_READY);
    platform::SetLastError(platform::ERROR_SUCCESS);
    return IsAmong(second, "2367") ? SatoState::Busy : SatoState::Ready;
  }
  const Classes& classes = IsSatMbi(code) ? (isSynchronous ? kSynchronousMbi : kNormalMbi)
                                          : (isSynchronous ? kSynchronous : kNormal);
  if (IsAmong(first, classes.Ready)) return SatoState::Ready;
  if (IsAmong(first, classes.Busy)) return SatoState::Busy;
  if (IsAmong(first, classes.QuietErrors)) return SatoState::Error;
  return Error(isSynchronous && first == 'c' ? ERROR_OUT_OF_PAPER : platform::ERROR_NOT_READY);
}

bool IsPrintingSynchronous(std::u16string_view printerName) {
  constexpr int kUsualSlots = 16;
  const auto main = SharedMemory::Open(u"VLM_MAIN", SharedMemory::Access::Read);
  const int slots = main ? NumberAt<uint16_t>(BytesOf(*main), 2) : kUsualSlots;
  for (int slot = 0; slot < slots; ++slot) {
    const auto block = SharedMemory::Open(
        u"VLM_PrinterStatus" + base::ToUtf16(std::to_string(slot)), SharedMemory::Access::Read);
    if (!block) break;
    PrinterStatusRecord record;
    BytesOf(*block).copy(reinterpret_cast<char*>(&record), sizeof record);
    const bool isOurs = record.Size >= sizeof record
                            ? base::TextOf(record.WidePrinterName) == printerName
                            : base::DecodeBytes(base::TextOf(record.PrinterName)) == printerName;
    if (isOurs) return record.ReaderFlags & 1;
  }
  return false;
}

std::optional<std::string_view> FindSatoFrame(std::string_view reply, size_t longBody,
                                              size_t shortBody) {
  while (Contains(reply, "\002")) {
    reply = TextAfter(reply, "\002");
    const std::string_view body =
        reply.substr(0, std::min(reply.find_first_of("\002\003"), longBody));
    if (body.size() == longBody ||
        (body.size() == shortBody && Slice(reply, shortBody).starts_with(kEtx)))
      return body;
  }
  return std::nullopt;
}

}  // namespace vlm
