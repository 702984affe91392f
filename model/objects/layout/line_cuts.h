// Finds the places at which a line of a text can end: between words, but not within "0,5 mg" or
// before a comma, and between the characters of scripts without blanks. It must be used in the user
// interface's thread.
#pragma once

#include "model/objects/layout/formatted_text.h"

namespace orv {

// A place is the index of the character that would begin the next line.
class TLineCuts {
 public:
  // Only one object can exist at a time, because all of them use the same iterator.
  explicit TLineCuts(std::span<const TTextChar> text);
  TLineCuts(const TLineCuts&) = delete;
  TLineCuts& operator=(const TLineCuts&) = delete;

  // Begins a line at `place`. After that, only places behind it can be checked. The rules of
  // Unicode may depend on all characters since the beginning of the line.
  void BeginLine(qsizetype place);

  bool Allows(qsizetype place) const;
  // The next place at which a line may end, or the end of the text.
  qsizetype Behind(qsizetype place) const;
  // For a line without an allowed place. Returns `place` or the previous place, so that the line
  // ends behind a punctuation mark, as in "wheat,milk,soy". Returns std::nullopt within a number,
  // and if there is no punctuation mark.
  std::optional<qsizetype> BehindMark(qsizetype place) const;

  // Returns whether a hyphen at this place would look like a part of an e-mail or web address.
  bool IsInAddress(qsizetype place) const;
  // Returns whether the word is in a script without blanks, such as Chinese, Japanese or Thai, so
  // that a line can end within it.
  static bool HasNoBlanks(std::span<const TTextChar> word);

 private:
  std::u16string FUnits;  // one unit for each character
  qsizetype FLineStart = 0;
};

}  // namespace orv
