// Counts what the `<use>` elements of an SVG drawing repeat. Each repeats another element with all
// its children, which can be `<use>` again, and so a small file can ask for billions of elements.
#pragma once

#include <QMultiHash>
#include <QString>
#include <vector>

class QXmlStreamAttributes;

namespace orv {

class TSvgUses {
 public:
  // These functions take the elements in the order of the file.
  void Open(QStringView name, const QXmlStreamAttributes& attributes);
  void Close();
  // A letter of a text takes as long as an element.
  void AddLetters(qsizetype count) { FCount += count; }

  // Returns how many elements and letters are repeated. Stops counting above `most`.
  int64_t CountRepeated(int64_t most);

 private:
  // An element with its children, by the counts before and behind it.
  struct TElement {
    int64_t First;
    int64_t Last;
  };
  struct TUse {
    int64_t At;
    QString Target;
    bool IsOpen = false;
  };

  void AddRepeated(const TElement& parent, int depth);

  int64_t FCount = 0;
  int64_t FRepeated = 0;
  int64_t FMostRepeated = 0;
  std::vector<std::pair<int64_t, QString>> FOpen;  // the starts and names of the open elements
  QMultiHash<QString, TElement> FNamed;
  std::vector<TUse> FUses;
};

}  // namespace orv
