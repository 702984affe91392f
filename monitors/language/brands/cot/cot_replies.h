// What a COT printer says: single signal bytes, and packets from SOH to EOT.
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

// The replies that have come. CotReplyReader sets these fields; whoever acts on one clears it.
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
  std::optional<std::string> FPacket;  // the incomplete packet, from its SOH on
};

// Null for a status that has no text.
const char16_t* CotStatusText(int32_t status);

}  // namespace vlm
