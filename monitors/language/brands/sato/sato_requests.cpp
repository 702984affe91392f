// Handles the requests of the driver's tools for Sato printers.
#include "monitors/language/brands/sato/sato_handler.h"
#include "monitors/language/handlers/exchange.h"

namespace vlm {
namespace {

using platform::Fail;

constexpr std::string_view kAskDownload = "\0020\003";

constexpr struct {
  std::u16string_view Name;
  std::string_view Command;
  bool HasReply = true;
} kRequests[] = {
    {u"VLMMG", "\001MG"},
    {u"VLMME", "\001ME"},
    {u"VLMSG", "\001SG"},
    {u"VLMHC", "\001HC"},
    {u"VLMFG", "\001FG"},
    {u"VLMEB", "\001EB"},
    {u"VLMSB", "\001SB"},
    {u"VLMGM", "\001GM"},
    {u"VLMIG", "\001IG"},
    {u"VLMH1", "\001H1"},
    {u"VLMH2", "\001H2"},
    {u"VLMH3", "\001H3"},
    {u"VLMH4", "\001H4"},
    {u"VLMH5", "\001H5"},
    {u"VLMFO", "\001FO"},
    {u"VLM*&", "\033A\033*&\033Z", false},
    {u"VLM*X", "\033A\033*X\033Z", false},
    {u"VLM*T", "\033A\033*T\033Z", false},
    {u"VLMREADDATA", ""},
    {u"VLMCHECKMODECT", "\004"},
    {u"VLMCHECKMODECL", "\0042"},
    {u"VLMDODLF", kAskDownload},
    {u"VLMCANDLF", "\0021\003"},
    {u"VLMGETDFINFO1", "\001FG"},
    {u"VLMGETDFINFO2", kAskDownload},
};

// Returns the part from the first STX to the last ETX, or the whole reply when there is no such
// part.
std::string_view Framed(std::string_view reply) {
  const size_t start = reply.find(kStx), end = reply.rfind(kEtx);
  return end != reply.npos && start < end ? reply.substr(start, end - start + 1) : reply;
}

}  // namespace

std::optional<bool> TSatoPrinterHandlerClass::GetBrandValue(std::u16string_view name,
                                                            std::span<char> output,
                                                            size_t& returned) {
  for (const auto& request : kRequests)
    if (name == request.Name)
      return TableExchange(request.Command, request.HasReply, output, returned);
  if (name.starts_with(u"VLMCLRALLDLF")) return ClearExchange("\033*F", output, returned);
  constexpr std::u16string_view kClearOne = u"VLMCLRDLF";
  if (!name.starts_with(kClearOne)) return std::nullopt;
  const std::u16string_view number = name.substr(kClearOne.size(), 2);
  if (number.size() < 2) return Fail(platform::ERROR_INVALID_PARAMETER);
  return ClearExchange("\033FC" + std::string(number.begin(), number.end()), output, returned);
}

bool TSatoPrinterHandlerClass::TableExchange(std::string_view command, bool hasReply,
                                             std::span<char> output, size_t& returned) {
  if (hasReply && output.empty()) return Fail(platform::ERROR_INSUFFICIENT_BUFFER);
  const PortExchange exchange(FPort, PortExchange::Needs::OpenDocumentOrIdlePort);
  if (!exchange || !SendPersistently(command)) return false;
  if (!hasReply) return true;
  const auto reply =
      Ask({.TimeLimit = 20000, .Capacity = output.size(), .Pause = PauseBetweenReads(250)});
  if (!reply) return false;
  std::ranges::fill(output, '\0');
  returned = Framed(*reply).copy(output.data(), output.size());
  return true;
}

bool TSatoPrinterHandlerClass::ClearExchange(const std::string& command, std::span<char> output,
                                             size_t& returned) {
  const PortExchange exchange(FPort, PortExchange::Needs::OpenDocumentOrIdlePort);
  const auto answerTo = [&](std::string_view bytes) -> std::optional<char> {
    const auto reply = SendPersistently(bytes) ? Ask({.Passes = 1}) : std::nullopt;
    return reply ? std::optional(NumberAt<char>(*reply, 2)) : std::nullopt;
  };
  if (!exchange) return false;
  auto answer = answerTo("\033A" + command + "\033Z");
  if (answer) answer = answer == 'A' ? 'E' : answerTo(kAskDownload);
  if (!answer) return false;
  const std::string frame{kStx, *answer, kEtx};
  if (output.size() >= frame.size()) returned = frame.copy(output.data(), output.size());
  return true;
}

}  // namespace vlm
