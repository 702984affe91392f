// A printer program, split for editing: two texts, and the binary data between them.
#pragma once

#include <QByteArray>
#include <QStringList>

namespace orv::layouts {

struct TProgramParts {
  QStringList Header;
  // The downloads of fonts and pictures, each with its command and its terminator, and the
  // escape blocks.
  QByteArray Binary;
  QStringList Layout;
  // The last download, if it has no terminator.
  QByteArray Rest;
};

// Splits a program in any encoding. Comments and blocks of printer code stay in the text.
TProgramParts SplitProgram(QByteArray program);
// Joins the parts to a program in UTF-8, without a byte order mark.
QByteArray JoinProgram(const TProgramParts& parts);

}  // namespace orv::layouts
