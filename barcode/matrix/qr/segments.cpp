#include "barcode/matrix/qr/segments.h"

#include <algorithm>
#include <optional>

#include "base/ascii.h"
#include "base/text.h"

namespace barq::qr {
namespace {

constexpr std::string_view kUtf8Mark = "\xEF\xBB\xBF";

// Returns whether the bytes are a Shift JIS character. Lead bytes from 0xE0 are excluded, because
// they are accented letters in the Latin-1 text that callers pass.
bool IsKanji(unsigned char lead, unsigned char trail) {
  return lead >= 0x81 && lead <= 0x9F && trail >= 0x40 && trail <= 0xFC && trail != 0x7F;
}

// Returns whether the data is UTF-8. Two of its bytes can look like a Shift JIS character, and
// readers would show Cyrillic or Greek capitals as Chinese. Text in Shift JIS is never UTF-8.
bool IsUtf8(std::string_view data) {
  return base::ToUtf8(base::ToUtf16(data)) == data;
}

// Returns the cheapest mode that can encode the characters of both modes.
Mode gouseiMode(Mode a, Mode b) {
  if (a != b && std::max(a, b) == Mode::Kanji) return Mode::Byte;
  return std::max(a, b);
}

// Collects runs of characters of the same class. Up to three finished runs wait in a window, until
// it is clear whether a separate segment or merging with a neighbour is shorter.
class Segmenter {
 public:
  Segmenter(std::string_view data, int tier) : FData(data), FTier(tier) {}

  std::vector<Segment> Cut() {
    const bool mayHaveKanji = !FData.starts_with(kUtf8Mark) && !IsUtf8(FData);
    Run run{};
    for (size_t i = 0; i < FData.size();) {
      const auto [mode, length] = Classify(i, mayHaveKanji);
      if (run.Length > 0 && mode != run.In) {
        Finish(run, mode);
        run = {mode, i, 0};
      }
      run.In = mode;
      run.Length += length;
      i += length;
    }
    if (run.Length > 0) Finish(run, std::nullopt);
    eval_L2();
    return std::move(FSegments);
  }

 private:
  struct Run {
    Mode In;
    size_t Start;
    size_t Length;
  };

  std::pair<Mode, size_t> Classify(size_t position, bool mayHaveKanji) const {
    const unsigned char c = FData[position];
    if (base::IsDigit(c)) return {Mode::Numeric, 1};
    if (AlphanumericValue(c) >= 0) return {Mode::Alphanumeric, 1};
    const unsigned char next = position + 1 < FData.size() ? FData[position + 1] : 0;
    if (mayHaveKanji && IsKanji(c, next)) return {Mode::Kanji, 2};
    return {Mode::Byte, 1};
  }

  int Cost(const Run& run) const { return SegmentBits(run.In, run.Length, FTier); }

  static Run Merged(const Run& a, const Run& b) {
    return {gouseiMode(a.In, b.In), a.Start, a.Length + b.Length};
  }

  void Finish(const Run& run, std::optional<Mode> next) {
    FWindow.push_back(run);
    if (FWindow.size() == 3) eval_L3(next);
  }

  void EmitFirst() {
    const Run& run = FWindow.front();
    FSegments.push_back({run.In, FData.substr(run.Start, run.Length)});
    FWindow.erase(FWindow.begin());
  }
  void MergeAt(size_t index) {
    FWindow[index] = Merged(FWindow[index], FWindow[index + 1]);
    FWindow.erase(FWindow.begin() + static_cast<ptrdiff_t>(index) + 1);
  }

  // Called when the window has three runs and a run with the mode `next` begins. Writes the first
  // run as a segment, or merges two runs.
  void eval_L3(std::optional<Mode> next) {
    const Run firstTwo = Merged(FWindow[0], FWindow[1]);
    const Run lastTwo = Merged(FWindow[1], FWindow[2]);
    const Run all{gouseiMode(firstTwo.In, lastTwo.In), firstTwo.Start,
                  firstTwo.Length + FWindow[2].Length};
    const int a = Cost(FWindow[0]);
    const int b = Cost(FWindow[1]);
    const int c = Cost(FWindow[2]);
    const int ab = Cost(firstTwo);
    const int bc = Cost(lastTwo);
    const int abc = Cost(all);

    bool firstStandsAlone;
    if (c + ab < abc)
      firstStandsAlone = bc < b + c ? a + bc < c + ab : a + b < ab;
    else
      firstStandsAlone = a + std::min(bc, b + c) < abc;

    if (firstStandsAlone) {
      if (b + c < bc || lastTwo.In == Mode::Byte)
        EmitFirst();
      else
        MergeAt(1);
      return;
    }
    const bool lastTwoGoOn = c + ab >= abc && all.In == Mode::Byte && bc <= b + c && next &&
                             gouseiMode(lastTwo.In, *next) == Mode::Alphanumeric;
    MergeAt(lastTwoGoOn ? 1 : 0);
  }

  // Called at the end of the data, with one or two runs in the window.
  void eval_L2() {
    if (FWindow.size() == 2 &&
        Cost(FWindow[0]) + Cost(FWindow[1]) >= Cost(Merged(FWindow[0], FWindow[1])))
      MergeAt(0);
    while (!FWindow.empty()) EmitFirst();
  }

  const std::string_view FData;
  const int FTier;
  std::vector<Run> FWindow;
  std::vector<Segment> FSegments;
};

}  // namespace

std::vector<Segment> auto_conv(std::string_view data, int tier) {
  return Segmenter(data, tier).Cut();
}

}  // namespace barq::qr
