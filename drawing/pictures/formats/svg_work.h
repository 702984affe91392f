// Counts how much work the elements of an SVG drawing make for Qt's renderer, since a small file
// can ask for years of it: a `<use>` repeats another element with all its children, which can be
// `<use>` again; a gradient can take its colours from others; and each element is compared with all
// selectors of a style sheet.
#pragma once

#include <QMultiHash>
#include <QString>
#include <vector>

class QXmlStreamAttributes;

namespace orv {

class TSvgWork {
 public:
  // These functions take the parts of the file in their order.
  void Open(QStringView name, const QXmlStreamAttributes& attributes);
  void AddText(QStringView text);
  void Close();

  // The number of elements, and of letters in texts, each of which takes as long as an element. A
  // path or text of its own counts as four: a million paths would need 4 GB.
  int64_t Count() const { return FCount + 3 * FPathsAndTexts; }
  // Returns the work that comes on top of that when the file is complete, in elements too. Stops
  // counting above `most`.
  int64_t CountHidden(int64_t most);

 private:
  // An element with its children, by the counts before and behind it.
  struct TElement {
    int64_t First;
    int64_t Last;
  };
  struct TOpenElement {
    int64_t First;
    QString Id;
    bool IsText;
    bool IsStyle;
  };
  struct TUse {
    int64_t At;
    QString Target;
    bool IsOpen = false;
  };

  void AddRepeated(const TElement& parent, int depth);

  int64_t FCount = 0;
  int64_t FPathsAndTexts = 0;
  int64_t FSelectorParts = 0;
  int64_t FHidden = 0;
  int64_t FMostHidden = 0;
  std::vector<TOpenElement> FOpen;
  QMultiHash<QString, TElement> FElementsById;
  std::vector<TUse> FUses;
};

}  // namespace orv
