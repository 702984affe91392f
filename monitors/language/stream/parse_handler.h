// Finds the markers of a printer language, or those of the printer driver, in the data of a job. A
// parser consists of a list of markers and the rules for the length of the block behind each
// marker.
#pragma once

#include <bitset>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace vlm {

enum PatternFlag : int {
  StartsAction = 1,      // an action runs before the block goes on
  EndsWithAction = 2,    // an action is executed after the whole block was processed
  Removed = 4,           // the printer does not get the block
  PassesOn = 8,          // the block is sent like plain data, unless an action ends it
  LosesLastByte = 0x40,  // the printer gets all but the last byte
};

// Blocks of this kind are measured piece by piece while they pass, by BlockRest.
inline constexpr int kOpenEndedBlock = 3;

struct Pattern {
  int Id;
  std::string_view Bytes;  // must live as long as the parser
  int BlockKind;
  int Flags;  // PatternFlag
  int ActionType;
  int ActionArgument;
  bool KeepBlock;  // the end action needs the bytes
};

class TParseHandler {
 public:
  explicit TParseHandler(std::vector<Pattern> patterns);
  virtual ~TParseHandler() = default;
  TParseHandler(const TParseHandler&) = delete;
  TParseHandler& operator=(const TParseHandler&) = delete;

  struct Match {
    size_t Position;       // number of bytes of plain data before the marker
    const Pattern* Found;  // the marker at this position, or null
    bool NeedsMoreData;    // whether there may be an incomplete marker at this position
  };
  // Finds the first marker. If several markers begin at the same position, the longest one is used.
  // `isLast` means that there is no more data, so an incomplete marker is treated as plain data.
  Match Search(std::string_view data, bool isLast) const;

  // Returns the length of the block at the beginning of the data, including the marker. Returns
  // nullopt if more data is required for that.
  virtual std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const;

  struct Rest {
    size_t Length;
    bool HasEnded;
  };
  // Returns how much of the data still belongs to a block without a fixed length. The data is that
  // behind the marker. For blocks with the flag PassesOn, this may be called twice for the same
  // data.
  virtual Rest BlockRest(std::string_view data, const Pattern& pattern);

 private:
  bool MayStartMarker(std::string_view data) const;

  const std::vector<Pattern> FPatterns;
  std::string FFirstBytes;           // of all markers, each byte once
  std::bitset<1 << 16> FFirstPairs;  // the first two bytes of all markers; no marker is shorter
};

}  // namespace vlm
