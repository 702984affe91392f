// Finds the markers of a printer language, or of the printer driver, in the data of a job. A parser
// is a list of markers and of rules that tell how far the block behind a marker reaches.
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
  EndsWithAction = 2,    // an action runs when all of the block is through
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
    size_t Position;       // all bytes before it are plain data
    const Pattern* Found;  // the marker that starts there, or null
    bool NeedsMoreData;    // whether a marker may start there that is not complete yet
  };
  // Finds the first marker. Of several that start at one place the longest counts. With `isLast` no
  // more data will come, so an incomplete marker counts as plain data.
  Match Search(std::string_view data, bool isLast) const;

  // The length of the block at the start of the data, marker included. Nothing while the data does
  // not tell it yet.
  virtual std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const;

  struct Rest {
    size_t Length;
    bool HasEnded;
  };
  // How much of the data, which follows an open-ended block's marker, still belongs to the block.
  // For blocks with the flag PassesOn this may be called twice for the same data.
  virtual Rest BlockRest(std::string_view data, const Pattern& pattern);

 private:
  bool MayStartMarker(std::string_view data) const;

  const std::vector<Pattern> FPatterns;
  std::string FFirstBytes;           // of all markers, each byte once
  std::bitset<1 << 16> FFirstPairs;  // their first two bytes; no marker is shorter
};

}  // namespace vlm
