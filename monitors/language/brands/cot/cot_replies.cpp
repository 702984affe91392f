#include "monitors/language/brands/cot/cot_replies.h"

#include "base/ascii.h"
#include "monitors/language/brands/reply_text.h"

namespace vlm {
namespace {

CotInfoRecord InfoOf(std::string_view info) {
  CotInfoRecord record;
  for (;; info = TextAfter(info, ";")) {
    const std::string_view token = info.substr(0, info.find(';'));
    if (token.size() <= 1) return record;
    if (token[0] == 'X') record.SpeaksXpp2 = token[1] == '2';
  }
}

int32_t StatusOf(std::string_view payload) {
  constexpr int32_t kRemoveLabel = 2003;
  if (payload.size() < 2) return 0;
  if (payload[0] == 'C' && base::IsDigit(payload[1])) return LeadingNumber(payload.substr(1, 2));
  return payload[0] == 'W' && Contains("LPRT", payload.substr(1, 1)) ? kRemoveLabel : 0;
}

void Decode(std::string_view packet, CotReplyQueues& replies) {
  const std::string_view payload = Slice(packet, 1);
  if (packet.starts_with('B')) replies.BufferSize = LeadingNumber(payload);
  if (packet.starts_with('I')) replies.Info = InfoOf(payload);
  if (packet.starts_with('P'))
    replies.PrintedPages.push_back(LeadingNumber(Slice(payload, 0, 5)) - kCotPageOffset);
  if (packet.starts_with('S')) replies.Statuses.push_back(StatusOf(payload));
}

}  // namespace

void CotReplyReader::Read(std::string_view bytes, CotReplyQueues& replies) {
  constexpr size_t kLongestPacket = 4096;
  for (const char byte : bytes) {
    if (byte == kSoh) {
      FPacket.emplace();
    } else if (!FPacket) {
      replies.Ack |= byte == kAck;
      replies.Bel |= byte == kCotBel;
      replies.Em |= byte == kCotEm;
      replies.Etb |= byte == kCotEtb;
    } else if (byte == kCotEot) {
      Decode(*FPacket, replies);
      FPacket.reset();
    } else if (FPacket->size() < kLongestPacket) {
      *FPacket += byte;
    } else {
      FPacket.reset();
    }
  }
}

const char16_t* CotStatusText(int32_t status) {
  constexpr const char16_t* kStates[] = {
      u"Online",
      u"Offline, no error",
      u"Offline, no more Info",
      u"Offline, other error",
      u"Offline, paper end",
      u"Offline, paper jam",
      u"Offline, print station open",
      u"Offline, ribbon used up",
      u"Offline, ribbon jam",
      u"Offline, cover open",
      u"Offline, no toner",
      u"Offline, output tray full",
      u"Offline, buffer full(no more data accepted)",
      u"Offline, output tray full",
      u"Offline, cutter error",
      u"Offline, paper position error",
      u"Offline, for Slave printer",
      u"Offline, RFID error",
      u"Offline, Applicator error",
      u"Offline, TCP/IP error special",
  };
  constexpr const char16_t* kWarnings[] = {
      u"Ribbon nearly used up",
      u"Toner nearly used up",
      u"Paper stock nearly used up",
      u"Remove label(peel mode)",
  };
  constexpr int32_t kFirstWarning = 2000;
  if (status >= 0 && status < std::ssize(kStates)) return kStates[status];
  if (status >= kFirstWarning && status - kFirstWarning < std::ssize(kWarnings))
    return kWarnings[status - kFirstWarning];
  return nullptr;
}

}  // namespace vlm
