// Where a line of a text may end: between words, but not within "0,5 mg" or before a comma, and
// between the characters of scripts that have no blanks. For the user interface's thread only.
#pragma once

#include "model/objects/layout/formatted_text.h"

namespace orv {

// A place is the index of the character that would begin the next line.
class TLineCuts {
 public:
  // Only one object may be in use at a time, since all share one iterator.
  explicit TLineCuts(std::span<const TTextChar> text);
  TLineCuts(const TLineCuts&) = delete;
  TLineCuts& operator=(const TLineCuts&) = delete;

  // Begins a line at `place`. Only places behind it may be asked for then. Unicode's rules may look
  // back to the beginning of the line.
  void BeginLine(qsizetype place);

  bool Allows(qsizetype place) const;
  // The next place at which a line may end, or the end of the text.
  qsizetype Behind(qsizetype place) const;
  // For a line without allowed places: the place itself or the one before it, so that the line ends
  // behind a mark, as in "wheat,milk,soy". Nothing within a number or where there is no mark.
  std::optional<qsizetype> BehindMark(qsizetype place) const;

  // Whether a hyphen there would be taken for a part of an e-mail or web address.
  bool IsInAddress(qsizetype place) const;
  // Whether the word is in a script without blanks, such as Chinese, Japanese or Thai, so that a
  // line may end within it.
  static bool HasNoBlanks(std::span<const TTextChar> word);

 private:
  std::u16string FUnits;  // one for each character
  qsizetype FLineStart = 0;
};

}  // namespace orv
