// Parses the replies of COT printers. They consist of single signal bytes, and of packets between
// SOH and EOT.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vlm {

inline constexpr char kCotEot = 0x04, kCotBel = 0x07, kCotEtb = 0x17, kCotEm = 0x19;
inline constexpr int32_t kCotPageOffset = 10000;  // is added to page numbers on the wire

// The part of an INFO packet that we use.
struct CotInfoRecord {
  bool SpeaksXpp2 = false;
};

// The replies that were received. CotReplyReader sets these fields, and the code that processes a
// reply clears its field.
struct CotReplyQueues {
  bool Ack = false, Bel = false, Em = false, Etb = false;
  std::optional<CotInfoRecord> Info;
  std::optional<int32_t> BufferSize;
  std::vector<int32_t> Statuses;
  std::vector<int32_t> PrintedPages;
};

class CotReplyReader {
 public:
  // Reads the printer's bytes, which may be cut anywhere. Unknown bytes are dropped.
  void Read(std::string_view bytes, CotReplyQueues& replies);

 private:
  std::optional<std::string> FPacket;  // the incomplete packet, beginning with its SOH
};

// Returns null for a status without a text.
const char16_t* CotStatusText(int32_t status);

}  // namespace vlm
