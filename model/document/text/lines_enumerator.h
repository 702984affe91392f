// Walks the lines of a text, which are those of its children that are a `Line`.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

template <typename Line>
class TTextLinesEnumerator {
 public:
  explicit TTextLinesEnumerator(const TZWDeContainer& text) : FText(text) {}

  // Has to be called before the first line too.
  bool MoveNext() {
    if (Break) return false;
    FIndex = NextLine();
    ++FTextIndex;
    return FIndex < FText.ItemCount();
  }
  Line* Current() const { return LineAt(FIndex); }

  // The place among all children, and among the lines only.
  int Index() const { return FIndex; }
  int TextIndex() const { return FTextIndex; }
  bool IsFirst() const { return FTextIndex == 0; }
  bool IsLast() const { return NextLine() >= FText.ItemCount(); }

  // Set it to end the walk.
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
