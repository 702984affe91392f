// A field's content, taken apart.
#pragma once

#include <QStringList>
#include <vector>

namespace orv::testing {

// A piece of a content: plain text, or what stands in a pair of brackets, such as "[NAME]",
// "[NAME,1,3]" and "[J:r40]".
struct ContentPiece {
  QString Text;  // of a function, its name
  bool IsFunction = false;
  QStringList Arguments;

  bool Calls(const char* function) const { return IsFunction && Text == QLatin1String(function); }
};

std::vector<ContentPiece> PiecesOf(const QString& content);

}  // namespace orv::testing
