// What the command of a text's line says before its content: place, font and effects.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelText;

struct TLineCommand {
  QString Field;
  QString FontNumber;
  int Line = 0;
  bool ColorLayer = false;
  bool Hidden = false;  // the field only holds a value for others
};

QString TextCommand(const TQLHelper& helper, const TzelText& text, const TLineCommand& line);

}  // namespace orv
