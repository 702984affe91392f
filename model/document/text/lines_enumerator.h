// Iterates over the lines of a text, which are its children of the type `Line`.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

template <typename Line>
class TTextLinesEnumerator {
 public:
  explicit TTextLinesEnumerator(const TZWDeContainer& text) : FText(text) {}

  // Moves to the next line, and at the first call to the first line. Returns false after the last.
  bool MoveNext() {
    if (Break) return false;
    FIndex = NextLine();
    ++FTextIndex;
    return FIndex < FText.ItemCount();
  }
  Line* Current() const { return LineAt(FIndex); }

  // The line's index among all children of the text.
  int Index() const { return FIndex; }
  // The line's index among the lines only.
  int TextIndex() const { return FTextIndex; }
  bool IsFirst() const { return FTextIndex == 0; }
  bool IsLast() const { return NextLine() >= FText.ItemCount(); }

  // Set it to true to make MoveNext return false.
  bool Break = false;

 private:
  Line* LineAt(int index) const { return dynamic_cast<Line*>(FText.GetItem(index)); }
  int NextLine() const {
    int index = FIndex + 1;
    while (index < FText.ItemCount() && !LineAt(index)) ++index;
    return index;
  }

  const TZWDeContainer& FText;
  int FIndex = -1;
  int FTextIndex = -1;
};

}  // namespace orv
