#include "monitors/language/brands/sato/sato_parsers.h"

#include <algorithm>
#include "monitors/language/brands/reply_text.h"

namespace vlm {
namespace {

using Length = std::optional<size_t>;

constexpr Pattern Command(int id, std::string_view bytes) {
  return {id, bytes, 2, PassesOn, 0, 0, false};
}
constexpr Pattern TextCommand(int id, std::string_view bytes) {
  return {id, bytes, kOpenEndedBlock, PassesOn, 0, 0, false};
}
constexpr Pattern LabelStart(int id, std::string_view bytes) {
  return WithAction(Command(id, bytes), StartsAction | PassesOn, AskStatus);
}
constexpr Pattern LabelEnd(int id, std::string_view bytes, int action) {
  return WithAction(Command(id, bytes), EndsWithAction | PassesOn, action);
}

constexpr Pattern kCommands[] = {
    LabelStart(57, "\002\033A"), LabelStart(20, "\033A"),     TextCommand(21, "\033A1"),
    TextCommand(22, "\033A3"),   TextCommand(23, "\033AO"),   TextCommand(24, "\033AR"),
    TextCommand(25, "\033AX"),   Command(26, "\033BC"),       Command(27, "\033BJ"),
    Command(28, "\033BJD"),      Command(29, "\033BK"),       Command(31, "\033DN"),
    Command(63, "\033DJ"),       TextCommand(37, "\033DS1,"), TextCommand(38, "\033DS2,"),
    TextCommand(39, "\033DS3,"), Command(40, "\033FD"),       Command(41, "\033GB"),
    Command(43, "\033GIB"),      Command(44, "\033GM"),       Command(45, "\033GP"),
    Command(46, "\033GT"),       Command(47, "\033IT"),       Command(49, "\033PG"),
    Command(50, "\033PI"),       Command(51, "\033RF"),       Command(52, "\033RK"),
    Command(53, "\033T1B"),      Command(54, "\033T2B"),      Command(55, "\033T3B"),
    Command(62, "\033BM"),
};

// The length of a command. It has `Fixed` bytes, plus the number that is written in `Digits` digits
// at `DigitsAt`.
struct LengthRule {
  int Id;
  size_t Fixed, DigitsAt = 0, Digits = 0;
};
constexpr LengthRule kLengths[] = {
    {49, 33},        {53, 38},        {54, 78},        {55, 72},         {62, 20},
    {26, 10, 8, 2},  {44, 9, 3, 5},   {45, 9, 3, 5},   {46, 13, 7, 5},   {50, 13, 7, 5},
    {51, 10, 5, 4},  {29, 16, 12, 4}, {32, 16, 12, 4}, {33, 12, 8, 4},   {34, 12, 8, 4},
    {35, 16, 12, 4}, {36, 12, 8, 4},  {28, 13, 9, 4},  {40, 113, 51, 4},
};

size_t Count(std::string_view digits) {
  return std::max(LeadingNumber(digits), 0);
}

Length CountedLength(std::string_view data, size_t fixed, size_t at, size_t digits) {
  if (data.size() < at + digits) return std::nullopt;
  return fixed + Count(data.substr(at, digits));
}

// Returns the length of a graphic. Its width and height are counted in blocks of 8 x 8 dots.
Length GraphicLength(std::string_view data, size_t at) {
  if (data.size() < at + 6) return std::nullopt;
  return 9 + 8 * Count(data.substr(at, 3)) * Count(data.substr(at + 3, 3));
}

Length BjLength(std::string_view data) {
  if (data.size() < 4) return std::nullopt;
  return data[3] == '(' ? 54 : 4;
}

Length DnLength(std::string_view data) {
  if (data.size() < 8) return std::nullopt;
  return data[7] == ',' ? CountedLength(data, 8, 3, 4) : CountedLength(data, 11, 7, 4);
}

Length ItLength(std::string_view data) {
  constexpr size_t kDigitsAt = 7;
  if (data.size() < kDigitsAt) return std::nullopt;
  if (data[6] != ',') return 6;
  const size_t end = data.find_first_not_of("0123456789", kDigitsAt);
  if (end == data.npos) return std::nullopt;
  if (end == kDigitsAt) return kDigitsAt;  // without a count there is no data
  return CountedLength(data, end + 1, kDigitsAt, end - kDigitsAt);
}

Length RkLength(std::string_view data) {
  constexpr size_t kLongestHead = 10;
  const size_t at = data.substr(0, kLongestHead).find('D');
  if (at != data.npos) return CountedLength(data, at + 4, at + 1, 2);
  return data.size() < kLongestHead ? Length() : kLongestHead;
}

std::vector<Pattern> WithCommands(std::vector<Pattern> patterns) {
  for (const Pattern& command : kCommands) patterns.push_back(command);
  return patterns;
}

}  // namespace

TParseHandlerSato::TParseHandlerSato(std::vector<Pattern> own)
    : THookParseHandler(WithCommands(std::move(own))) {}

Length TParseHandlerSato::BlockLength(std::string_view data, const Pattern& pattern) const {
  const auto rule = std::ranges::find(kLengths, pattern.Id, &LengthRule::Id);
  if (rule != std::end(kLengths))
    return CountedLength(data, rule->Fixed, rule->DigitsAt, rule->Digits);
  switch (pattern.Id) {
    case 27:
      return BjLength(data);
    case 31:
    case 63:
      return DnLength(data);
    case 41:
    case 43:
      return GraphicLength(data, 3);
    case 42:
      return GraphicLength(data, 11);
    case 47:
      return ItLength(data);
    case 52:
      return RkLength(data);
    default:
      return THookParseHandler::BlockLength(data, pattern);
  }
}

TParseHandler::Rest TParseHandlerSato::BlockRest(std::string_view data, const Pattern&) {
  const size_t end = data.find('\033');
  return {std::min(end, data.size()), end != data.npos};
}

TParseHandlerSatoMB::TParseHandlerSatoMB()
    : TParseHandlerSato({Command(42, "\033GH"), Command(32, "\033DS0"), Command(33, "\033DS1"),
                         Command(34, "\033DS2"), Command(35, "\033DS3"), Command(36, "\033DS4")}) {}

TParseHandlerSatoMBI::TParseHandlerSatoMBI()
    : TParseHandlerSato({LabelEnd(56, "\033Z", AwaitAck), LabelEnd(58, "\033Z\003", AwaitAck),
                         kJobHeader, kLabelRecord,
                         WithAction(kBrandReport, kBrandReport.Flags, BrandReport), kJobEnd}) {}

TParseHandlerSatoHook::TParseHandlerSatoHook()
    : THookParseHandler(
          {kJobHeader, kLabelRecord,
           WithAction(Command(59, "\002\033A\033*\033Z\003"), EndsWithAction | PassesOn,
                      WaitAfterClear, 1000),
           LabelEnd(56, "\033Z", AwaitAckOnSerialPort),
           LabelEnd(58, "\033Z\003", AwaitAckOnSerialPort), kBrandReport, kJobEnd,
           WithAction(Command(60, "\033##\021"), EndsWithAction | Removed, EnterDownloadMode),
           WithAction(Command(61, "\033##\022"), EndsWithAction | Removed, LeaveDownloadMode)}) {}

}  // namespace vlm
