#include "monitors/language/brands/rfid_report.h"

#include <algorithm>
#include "base/base64.h"
#include "monitors/language/brands/rfid_values.h"

namespace vlm {
namespace {

struct Field {
  std::string_view Name;
  int Bit;
  int AveryBits;
  std::string_view LogName;

  std::string Open() const { return "<" + std::string(Name) + ">"; }
  std::string Close() const { return "</" + std::string(Name) + ">"; }
  bool IsIn(std::string_view reply) const {
    return Contains(reply, Open()) && Contains(reply, Close());
  }
};
constexpr Field kFields[] = {{"EPCDATA", 1, 0x21, "NDM_RFID_FIELD_NAME_EPC"},
                             {"USERDATA", 2, 0xC2, "NDM_RFID_FIELD_NAME_USER_DATA"},
                             {"TIDDATA", 4, 0x04, "NDM_RFID_FIELD_NAME_TIDN"}};

std::string Element(const Field& field, int type, std::string_view value) {
  value = UpToZero(value);
  constexpr int kBase64 = 64, kHex = 128, kNumber = 256;
  const char* const word = type == kBase64   ? "ASCII-64"
                           : type == kHex    ? "HEX"
                           : type == kNumber ? "NUM"
                                             : "UNKNOWN";
  const std::string text =
      type == kBase64 ? base::Base64Encode(HexTextToBytes(value)) : std::string(value);
  return "  <" + std::string(field.Name) + " DATATYPE=\"" + word + "\">" + text + field.Close() +
         "\r\n";
}

// Appends a field of the reply to the report. If its closing tag is missing, the value ends at the
// next field or at the end of the reply.
void AppendRfidField(std::string& report, std::string_view reply, const Field& field,
                     const LabelRecordData& label) {
  if (!Contains(reply, field.Open())) return;
  const std::string_view value = TextAfter(reply, field.Open());
  size_t end = std::min(value.find(field.Close()), value.find("</RFIDEND>"));
  for (const Field& next : kFields) end = std::min(end, value.find(next.Open()));
  report += Element(field, MaskedTableValue(field.Bit, label.ReportDataMask, label.DataTypes),
                    value.substr(0, end));
}

void AppendIntermecRfidField(std::string& report, std::string_view reply, const Field& field,
                             const LabelRecordData& label) {
  std::string_view value = TextAfter(reply, field.Open());
  if (!Contains(value, field.Close())) return;
  value = value.substr(0, value.find(field.Close()));
  value.remove_prefix(value.starts_with("\r\n") ? 2 : value.starts_with('\n'));
  value.remove_suffix(value.ends_with("\r\n") ? 2 : value.ends_with('\n'));
  const Field& epc = kFields[0];
  report += Element(field, MaskedTableValue(epc.Bit, label.ReportDataMask, label.DataTypes), value);
}

}  // namespace

Query RfidQuery(const LabelRecordData& label, RfidDialect dialect) {
  const bool isAvery = dialect == RfidDialect::Avery;
  const auto pause = [](int pass, bool wasSilent) {
    return wasSilent ? 200 + 500 * std::clamp(pass - 3, 0, 9) : 0;
  };
  const auto isComplete = [isAvery, mask = label.ReportDataMask](std::string_view reply) {
    constexpr size_t kShortest = 8;
    return reply.size() >= kShortest && std::ranges::all_of(kFields, [&](const Field& field) {
             return !(mask & (isAvery ? field.AveryBits : field.Bit)) || field.IsIn(reply);
           });
  };
  return {.Passes = isAvery ? INT_MAX : 10,
          .TimeLimit = 25000,
          .Pause = pause,
          .IsComplete = isComplete};
}

bool HasRfidField(std::string_view reply) {
  return std::ranges::any_of(kFields, [&](const Field& field) { return field.IsIn(reply); });
}

std::string RfidReport(std::string_view reply, const LabelRecordData& label, RfidDialect dialect) {
  const auto append = dialect == RfidDialect::Intermec ? AppendIntermecRfidField : AppendRfidField;
  std::string report = "<RFID>\r\n";
  for (const Field& field : kFields) append(report, reply, field, label);
  return report + "</RFID>\r\n" + '\0';
}

void LogRfidReport(TLog& log, std::string_view reply, std::string_view report) {
  for (const Field& field : kFields) log.LogString(field.LogName, UpToZero(reply));
  log.LogString("lppXmlData", UpToZero(report));
}

}  // namespace vlm
