// Splits the content of a printer's field into texts and function calls.
#pragma once

#include <QStringList>
#include <vector>

namespace orv::testing {

// A piece of a field's content: plain text, or a function call in brackets, such as "[NAME]",
// "[NAME,1,3]" and "[J:r40]".
struct ContentPiece {
  QString Text;  // the plain text, or the function's name
  bool IsFunction = false;
  QStringList Arguments;

  bool Calls(const char* function) const { return IsFunction && Text == QLatin1String(function); }
};

std::vector<ContentPiece> PiecesOf(const QString& content);

}  // namespace orv::testing
