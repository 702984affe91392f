// The first part of a text command, which contains the position, font and effects. The content
// follows it.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelText;

struct TLineCommand {
  QString Field;
  QString FontNumber;
  int Line = 0;
  bool ColorLayer = false;
  bool Hidden = false;  // the field only contains a value for other fields
};

QString TextCommand(const TQLHelper& helper, const TzelText& text, const TLineCommand& line);

}  // namespace orv
