#include "monitors/language/brands/kiaro/kiaro_codes.h"

#include <algorithm>
#include <span>
#include "monitors/language/brands/status_list.h"

namespace vlm {
namespace {

struct Range {
  uint16_t Code, First, Last = First;
};
constexpr Range kSecondGenerationErrors[] = {
    {1500, 0x2001},         {1501, 0x201},          {1022, 0x3001},         {1023, 0x3002},
    {1024, 0x3004},         {1025, 0x3008},         {1026, 0x3101},         {1027, 0x3102},
    {1028, 0x3104},         {1030, 0x3201},         {1031, 0x3202},         {1032, 0x3204},
    {1033, 0x3208},         {1037, 0x3301},         {1038, 0x3302},         {1039, 0x3304},
    {1040, 0x3308},         {1041, 0x3401},         {1042, 0x3402},         {1043, 0x3404},
    {1044, 0x3408},         {1051, 0x3501},         {1052, 0x3502},         {1053, 0x3504},
    {1054, 0x3508},         {1037, 0x3601},         {1038, 0x3602},         {1039, 0x3604},
    {1040, 0x3608},         {1069, 0x3701},         {1070, 0x3702},         {1071, 0x3704},
    {1072, 0x3708},         {1502, 0x3801},         {1503, 0x3802},         {1504, 0x3804},
    {1505, 0x3808},         {1073, 0x3900, 0x39FF}, {1034, 0x4001},         {1035, 0x4101},
    {1036, 0x4201},         {1007, 0x5001},         {1008, 0x5002},         {1007, 0x5003},
    {1007, 0x5004},         {1009, 0x5100, 0x51FF}, {1012, 0x5305},         {1011, 0x5400, 0x54FF},
    {1013, 0x6200, 0x62FF}, {1506, 0x6300, 0x63FF}, {1020, 0x6500, 0x65FF}, {1060, 0x7000, 0x70FF},
    {1507, 0x7100, 0x71FF}, {1065, 0x7201},         {1066, 0x7301},         {1508, 0x8000, 0x80FF},
    {1509, 0x9100, 0x91FF}, {1510, 0x9200, 0x92FF}};
constexpr Range kErrors[] = {
    {1000, 0x101},          {1001, 0x201},          {1002, 0x301},  {1003, 0x401},
    {1004, 0x701},          {1005, 0x901},          {1006, 0xA01},  {1007, 0x1001},
    {1008, 0x1002},         {1009, 0x1100, 0x11FF}, {1010, 0x1201}, {1011, 0x1300, 0x13FF},
    {1012, 0x1400, 0x14FF}, {1013, 0x1501},         {1014, 0x1601}, {1015, 0x1701},
    {1016, 0x1801},         {1017, 0x1900, 0x19FF}, {1018, 0x1A01}, {1019, 0x1D00, 0x1DFF},
    {1020, 0x1E00, 0x1EFF}, {1021, 0x1F01},         {1022, 0x2001}, {1023, 0x2002},
    {1024, 0x2004},         {1025, 0x2008},         {1026, 0x2101}, {1027, 0x2102},
    {1028, 0x2104},         {1029, 0x2108},         {1030, 0x2201}, {1031, 0x2202},
    {1032, 0x2204},         {1033, 0x2208},         {1034, 0x2301}, {1035, 0x2401},
    {1036, 0x2501},         {1037, 0x2601},         {1038, 0x2602}, {1039, 0x2604},
    {1040, 0x2608},         {1041, 0x2701},         {1042, 0x2702}, {1043, 0x2704},
    {1044, 0x2708},         {1045, 0x2801},         {1046, 0x2A01}, {1047, 0x2A02},
    {1048, 0x2A04},         {1049, 0x2A08},         {1051, 0x2D01}, {1052, 0x2D02},
    {1053, 0x2D04},         {1054, 0x2D08},         {1055, 0x2E01}, {1056, 0x2E02},
    {1057, 0x2E04},         {1058, 0x2E08},         {1059, 0x2F01}, {1060, 0x3000, 0x30FF},
    {1061, 0x3101},         {1062, 0x3102},         {1063, 0x3103}, {1064, 0x3104},
    {1065, 0x3201},         {1066, 0x3401},         {1067, 0x3501}, {1045, 0x3601},
    {1069, 0x3701},         {1070, 0x3702},         {1071, 0x3704}, {1072, 0x3708},
    {1073, 0x3800, 0x3A01}};
constexpr Range kSecondGenerationWarnings[] = {
    {100, 0x101},        {101, 0x102}, {102, 0x104},        {103, 0x108}, {116, 0x201},
    {117, 0x202},        {118, 0x204}, {119, 0x208},        {104, 0x301}, {150, 0x401},
    {123, 0x501, 0x5FF}, {122, 0x601}, {120, 0x701, 0x7FF}, {151, 0x901}};
constexpr Range kWarnings[] = {
    {100, 0x101}, {101, 0x102}, {102, 0x104}, {103, 0x108}, {104, 0x401}, {105, 0x501},
    {106, 0x502}, {107, 0x504}, {108, 0x508}, {109, 0x510}, {110, 0x520}, {111, 0x540},
    {112, 0x580}, {113, 0x601}, {114, 0x701}, {115, 0x801}, {116, 0x901}, {117, 0x902},
    {118, 0x904}, {119, 0x908}, {120, 0xA01}, {121, 0xC01}, {122, 0xD01}, {123, 0xF00, 0xFFF}};

void AddMapped(StatusList& list, std::span<const uint16_t> codes, std::span<const Range> table) {
  for (const uint16_t code : codes) {
    const auto range = std::ranges::find_if(
        table, [&](const Range& row) { return code >= row.First && code <= row.Last; });
    if (range != table.end()) list.Add(range->Code);
  }
}

bool IsErrorState(uint32_t state) {
  return state == 10 || state == 11;
}

int32_t StatusOfState(uint8_t state) {
  if (IsErrorState(state)) return Ready;  // the first code in the list determines the status
  if (state == 0 || state > 11) return NoAnswer;
  return state == 4 ? int32_t{Printing} : state;
}

}  // namespace

int32_t DecodeKiaroStatus(const SdkStatusBlock& block, bool isSecondGeneration,
                          PrinterStatusRecord& record) {
  using Table = std::span<const Range>;
  const int32_t status = StatusOfState(static_cast<uint8_t>(block.MainStatus));
  const bool hasWarnings = block.MainStatus >> 31;
  StatusList list(record, kFirstLevelWord);
  if (!IsErrorState(block.MainStatus) && !hasWarnings) list.Add(status);
  for (const uint16_t code : block.Extras)
    if (code != 0) list.Add(code);
  AddMapped(list, block.Errors, isSecondGeneration ? Table(kSecondGenerationErrors) : kErrors);
  if (hasWarnings)
    AddMapped(list, block.Warnings,
              isSecondGeneration ? Table(kSecondGenerationWarnings) : kWarnings);
  return status == Ready ? record.StatusWords[0] : status;
}

}  // namespace vlm
