#include "monitors/language/port/protocol_codes.h"

#include <algorithm>
#include <string>

namespace vlm {
namespace {

constexpr struct {
  std::string_view Name;
  TwoWayProtocolCode Code;
} kProtocols[] = {
    {"SATCT", 1},    {"SATENH", 2},     {"ESIM", 3},     {"DP", 4},
    {"DPOLD", 5},    {"IPL", 6},        {"SATMB", 7},    {"IMJ", 8},
    {"IMJ2x", 9},    {"ORV", kCodeOrv}, {"SATGT", 12},   {"ZPL", 13},
    {"DMX", 14},     {"EPL", 15},       {"SATMBI", 16},  {"DOM", 17},
    {"AVR", 18},     {"DMX2", 19},      {"ZPLKSK", 22},  {"SATMI2", 23},
    {"SATCG4", 24},  {"CPCL", 25},      {"KORTHO", 27},  {"PAGO", 28},
    {"KIARO", 29},   {"SWIFTCL", 30},   {"HITACHI", 31}, {"EPSON", 32},
    {"COTXPP1", 33}, {"COTXPP2", 34},   {"MACSA", 35},   {"REINER", 36},
    {"KIARO2L", 38}, {"VIDEO", 39},     {"GZPL", 48},    {"ORVAPL", kCodeOrvApl},
};

// The codes for requests of one brand's tools.
constexpr TwoWayProtocolCode kCodeSatEnh = 2;
constexpr std::string_view kSatRequests[] = {
    "MG",    "ME",     "SG",         "HC",         "FG",       "EB",          "SB",
    "GM",    "IG",     "H1",         "H2",         "H3",       "H4",          "H5",
    "FO",    "*&",     "*X",         "*T",         "READDATA", "CHECKMODECT", "CHECKMODECL",
    "DODLF", "CANDLF", "GETDFINFO1", "GETDFINFO2", "CLRALLDLF"};

}  // namespace

TwoWayProtocolCode ProtocolCodeFromName(std::string_view name) {
  const auto found = std::ranges::find(kProtocols, name, [](const auto& row) { return row.Name; });
  return found == std::end(kProtocols) ? 0 : found->Code;
}

TwoWayProtocolCode ProtocolCodeFromValueName(std::u16string_view valueName) {
  constexpr std::string_view kPrefix = "VLM", kGetStatus = "GetStatus";
  const std::string name(valueName.begin(), valueName.end());
  if (std::ranges::any_of(valueName, [](char16_t c) { return c > 0x7F; }) ||
      !name.starts_with(kPrefix))
    return 0;
  const std::string_view request = std::string_view(name).substr(kPrefix.size());
  if (request.starts_with(kGetStatus)) {
    const std::string_view protocol = request.substr(kGetStatus.size());
    // These protocols have other names in jobs.
    if (protocol == "CT") return 1;
    if (protocol == "MECTEC") return 20;
    if (protocol == "MARKEMXML") return 21;
    return protocol == "SATCT" ? 0 : ProtocolCodeFromName(protocol);
  }
  const bool isSat = request.starts_with("CLRDLF") ||
                     std::ranges::find(kSatRequests, request) != std::end(kSatRequests);
  return isSat ? kCodeSatEnh : 0;
}

}  // namespace vlm
