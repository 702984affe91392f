#include "monitors/language/brands/zebra/zebra_status.h"

#include <array>
#include <charconv>
#include <span>
#include "base/ascii.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/brands/status_list.h"

namespace vlm {
namespace {

struct Bit {
  uint32_t Mask;
  int Code;
};
constexpr Bit kKioskErrors[] = {
    {0x200, 2},   {0x100, 3},   {0x80, 4},     {0x40, 5},     {0x20, 6},     {0x10, 7},
    {0x8, 8},     {0x4, 9},     {0x2, 10},     {0x1, 11},     {0x8000, 12},  {0x4000, 13},
    {0x2000, 14}, {0x1000, 15}, {0x80000, 16}, {0x40000, 17}, {0x20000, 18}, {0x10000, 19}};
constexpr Bit kKioskWarnings[] = {{0x8, 101},   {0x4, 102},   {0x2, 103},   {0x1, 104},
                                  {0x10, 105},  {0x20, 106},  {0x40, 107},  {0x80, 108},
                                  {0x100, 109}, {0x200, 110}, {0x400, 111}, {0x800, 112}};
constexpr Bit kCpclBits[] = {{0x1, 1}, {0x2, 2}, {0x4, 3}, {0x8, 4}};

void AddBits(StatusList& list, uint32_t value, std::span<const Bit> bits) {
  for (const Bit& bit : bits)
    if (value & bit.Mask) list.Add(bit.Code);
}

// Returns the numbers in the first four groups of eight hexadecimal digits.
std::array<uint32_t, 4> HexGroups(std::string_view text) {
  constexpr size_t kDigits = 8;
  std::array<uint32_t, 4> groups{};
  for (size_t at = 0, run = 0, count = 0; at < text.size() && count < groups.size(); ++at) {
    run = base::IsDigit(text[at]) || (text[at] >= 'A' && text[at] <= 'F') ? run + 1 : 0;
    if (run < kDigits) continue;
    const char* const end = text.data() + at + 1;
    std::from_chars(end - kDigits, end, groups[count++], 16);
    run = 0;
  }
  return groups;
}

}  // namespace

// Decodes the status. The fields are counted backwards from the last ETX, because other output may
// precede them.
int32_t DecodeZplStatus(std::string_view reply, PrinterStatusRecord& record) {
  constexpr struct {
    int Offset, Code;
  } kFlags[] = {{53, 9}, {7, 1}, {5, 2}, {18, 3}, {20, 4}, {22, 5}, {28, 6}, {43, 7}, {45, 8}};
  constexpr int kEndOffset = 79, kLeastOffset = 5, kLabelsOffset = 55;
  const size_t end = reply.rfind(kEtx);
  const int start = end == reply.npos ? -1 : static_cast<int>(end) - kEndOffset;
  if (start + kLeastOffset < 0) return NoAnswer;
  const auto isSet = [&](int offset) { return Slice(reply, start + offset, 1) == "1"; };

  int32_t status = Ready;
  for (const auto& flag : kFlags)
    if (isSet(flag.Offset)) status = flag.Code;
  record.Labels = LeadingNumber(Slice(reply, start + kLabelsOffset, 8));
  StatusList list(record);
  list.Add(status);
  for (const auto& flag : kFlags)
    if (isSet(flag.Offset)) list.AddOnce(flag.Code);
  return status;
}

int32_t DecodeEplStatus(std::string_view reply, PrinterStatusRecord& record) {
  constexpr std::string_view kDigits = "0123456789";
  constexpr size_t kMostDigits = 10;
  int32_t status = Ready;
  record.StatusWords[0] = Ready;
  StatusList list(record);
  for (;;) {
    reply = Slice(reply, reply.find_first_of(kDigits));
    const size_t end = reply.find_first_not_of(kDigits);
    if (end == reply.npos) return status;  // a number without an end may be incomplete
    const int32_t number = LeadingNumber(reply.substr(0, std::min(end, kMostDigits)));
    if (list.Size() == 0) status = number;
    list.Add(number);
    reply.remove_prefix(end);
  }
}

int32_t DecodeKioskStatus(std::string_view reply, PrinterStatusRecord& record) {
  constexpr size_t kShortest = 130;
  record.StatusWords[0] = Ready;
  if (UpToZero(reply).size() < kShortest) return Ready;
  const auto [errorsHigh, errors, warningsHigh, warnings] = HexGroups(TextAfter(reply, "ERRORS:"));
  StatusList list(record);
  AddBits(list, errors + 256 * errorsHigh, kKioskErrors);
  AddBits(list, warnings + 256 * warningsHigh, kKioskWarnings);
  return record.StatusWords[0];
}

int32_t DecodeCpclStatus(std::string_view reply, PrinterStatusRecord& record) {
  const std::string_view text = UpToZero(reply);
  record.StatusWords[0] = Ready;
  StatusList list(record);
  if (!text.empty()) AddBits(list, static_cast<uint8_t>(text.back()), kCpclBits);
  return record.StatusWords[0];
}

}  // namespace vlm
