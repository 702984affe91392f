// The kinds of control that a dialog's fields are made of, each behind the same few operations.
#pragma once

#include <QVariant>
#include <functional>
#include <span>

#include "packages/framework/controls/button_edit.h"
#include "packages/framework/controls/spin_edit.h"

namespace orv {

struct TFieldControl {
  QWidget* Widget = nullptr;
  // Numbers are doubles; enumerations, colours and sets are 64-bit integers.
  std::function<QVariant()> Value;
  std::function<void(const QVariant&)> Show;
  std::function<void(bool inInches)> ShowUnit;  // set only for lengths
  // Whether the control has the caption as its property "text", like a check box.
  bool ShowsCaption = false;
};

// Creates the control. It must call `edited` whenever the user changes it. Dialogs can provide
// their own functions of this type.
using TControlMaker = std::function<TFieldControl(const std::function<void()>& edited)>;

// The kinds of control. All their texts are translation keys.
namespace controls {

ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Number(TNumberRange range, const char* unit = "");
// A field for a length. Its value and range are always in millimetres, independent of the displayed
// unit.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Length(TNumberRange range);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Check();
// A single-line text. `maxLength` only limits the user's input, and not a text that is loaded. 0
// means no limit.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Text(int maxLength = 0);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Password();
// A field for several lines of text. In its value, line breaks are CR LF.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Memo();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker BrowsedText(TzelButtonEdit::TBrowse browse);
// A drop-down list; the value is the index of the chosen name.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Choice(std::vector<const char*> names);
// Radio buttons; the value is the index of the chosen name.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker RadioButtons(std::vector<const char*> names);
// A list of check boxes; the value has a bit for each name.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker CheckList(std::vector<const char*> names);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Color(QStringList* customColors = nullptr);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker PenStyle();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker BrushStyle();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker FontName();

}  // namespace controls
}  // namespace orv
