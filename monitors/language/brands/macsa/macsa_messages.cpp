#include "monitors/language/brands/macsa/macsa_messages.h"

#include <bit>
#include "base/ascii.h"
#include "monitors/language/brands/reply_text.h"
#include "monitors/language/brands/status_list.h"

namespace vlm {

std::string MacsaMessage(char command, std::string_view body) {
  return std::string{kStx, static_cast<char>(body.size() + 2), command, '\0'}.append(body) + kEtx;
}

std::string MacsaClockMessage(const std::tm& time) {
  std::string body;
  for (const int value : {time.tm_mday, time.tm_mon + 1, time.tm_year + 1900, 0, time.tm_hour,
                          time.tm_min, time.tm_sec})
    body += LittleEndian<int32_t>(value);
  return MacsaMessage('9', body);
}

std::string MacsaFileName(std::string_view documentName) {
  constexpr size_t kLongestDocumentName = 32, kLongestStem = 12, kLongestName = 16;
  std::string name;
  for (const char c : documentName.substr(0, kLongestDocumentName))
    if (!Contains("\\/%:*?\"<>|", {&c, 1})) name += base::ToLower(c);
  name = name.substr(0, kLongestStem);
  name = name.substr(0, name.rfind('.')) + ".xml";
  return name.size() < kLongestName ? name + '\0' : name;
}

void MacsaStatusToRecord(std::string_view answer, PrinterStatusRecord& record) {
  const auto state = NumberAt<uint8_t>(answer, 29);
  const auto error = NumberAt<uint16_t>(answer, 38);
  const auto alarms = NumberAt<uint32_t>(answer, 54);
  if (error == 0 && state <= 3) record.SetStatus(1001 + state);
  if (error == 0x0848) record.SetStatus(100 + (alarms == 0 ? 0 : std::countr_zero(alarms) + 1));
  if (error == 0x0C0E) record.SetStatus(120);
  if (error == 0xFFFF) record.SetStatus(10002);
  size_t word = kFirstLevelWord + 1;
  for (const size_t counter : {18, 14, 30, 34})
    record.StatusWords[word++] = NumberAt<int16_t>(answer, counter);
}

}  // namespace vlm
