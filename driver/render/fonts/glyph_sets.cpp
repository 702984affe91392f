#include "driver/render/fonts/glyph_sets.h"

#include <map>

namespace thermdrv {
namespace {

using platform::FD_GLYPHSET;

constexpr int kWithoutThai = 1;
constexpr int kWithThai = 2;

struct Run {
  char16_t First;
  uint16_t Count;
};

constexpr char16_t kThai = 0x0E01;

// The characters with individual widths.
constexpr Run kRuns[] = {
    {0x0020, 351}, {0x0192, 1}, {0x01FA, 6},   {0x02C6, 2}, {0x02C9, 1}, {0x02D8, 6}, {0x0384, 74},
    {0x0401, 95},  {0x0490, 2}, {0x0590, 366}, {kThai, 91}, {0x1E80, 6}, {0x1EF2, 2}, {0x2013, 49},
    {0x207F, 1},   {0x20A3, 2}, {0x20A7, 1},   {0x20AC, 1}, {0x2105, 1}, {0x2113, 1}, {0x2116, 1},
    {0x2122, 1},   {0x2126, 1}, {0x212E, 1},   {0x215B, 4}, {0x2190, 6}, {0x21A8, 1}, {0x2202, 1},
    {0x2206, 1},   {0x220F, 1}, {0x2211, 2},   {0x2215, 1}, {0x2219, 1}, {0x221A, 1}, {0x221E, 2},
    {0x2229, 1},   {0x222B, 1}, {0x2248, 1},   {0x2260, 2}, {0x2264, 2}, {0x2302, 1}, {0x2310, 1},
    {0x2320, 2},
};
// The characters of the East Asian scripts, which all have the same width.
constexpr Run kWideRun = {0x2E80, 53631};

bool Has(int unicodeKind, const Run& run) {
  return run.First != kThai || unicodeKind == kWithThai;
}

FD_GLYPHSET UnicodeGlyphSet(int unicodeKind) {
  FD_GLYPHSET set;
  const auto add = [&](const Run& run) {
    set.awcrun.push_back({run.First, run.Count, {}});
    set.cGlyphsSupported += run.Count;
  };
  for (const Run& run : kRuns)
    if (Has(unicodeKind, run)) add(run);
  add(kWideRun);
  return set;
}

std::map<int, FD_GLYPHSET> CodePageGlyphSets() {
  constexpr std::pair<int, int> kCodePages[] = {{0, 1252},   {238, 1250}, {204, 1251},
                                                {186, 1257}, {177, 1255}, {178, 1256},
                                                {161, 1253}, {162, 1254}, {222, 874}};
  std::map<int, FD_GLYPHSET> sets;
  for (const auto& [charSet, codePage] : kCodePages)
    sets[charSet] = platform::EngComputeGlyphSet(codePage, 0, 256);
  return sets;
}

}  // namespace

const FD_GLYPHSET& GlyphSetOf(int unicodeKind, int charSet) {
  static const FD_GLYPHSET withThai = UnicodeGlyphSet(kWithThai);
  static const FD_GLYPHSET withoutThai = UnicodeGlyphSet(kWithoutThai);
  if (unicodeKind != 0) return unicodeKind == kWithThai ? withThai : withoutThai;
  static const std::map<int, FD_GLYPHSET> byCharSet = CodePageGlyphSets();
  return byCharSet.at(byCharSet.contains(charSet) ? charSet : 0);
}

std::optional<int> GlyphPosition(int unicodeKind, char16_t character) {
  if (unicodeKind != kWithoutThai && unicodeKind != kWithThai) return std::nullopt;
  int position = 0;
  for (const Run& run : kRuns) {
    if (!Has(unicodeKind, run)) continue;
    if (character < run.First) break;
    if (character < run.First + run.Count) return position + character - run.First;
    position += run.Count;
  }
  return std::nullopt;
}

}  // namespace thermdrv
