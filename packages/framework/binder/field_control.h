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
  std::function<void(bool inInches)> ShowUnit;  // only of lengths
  bool ShowsCaption = false;                    // in its property "text", as a check box does
};

// Makes the control, which calls `edited` whenever the user changes it. A dialog brings its own
// kinds as functions of this type.
using TControlMaker = std::function<TFieldControl(const std::function<void()>& edited)>;

// All texts are keys.
namespace controls {

ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Number(TNumberRange range, const char* unit = "");
// Value and range in millimetres, whatever is shown.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Length(TNumberRange range);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Check();
// `maxLength` 0 is no limit. It never cuts a text that is loaded.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Text(int maxLength = 0);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Password();
// Line breaks are CR LF in the value.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Memo();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker BrowsedText(TzelButtonEdit::TBrowse browse);
// The value is the index of the name, or for CheckList a bit for each name.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Choice(std::vector<const char*> names);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker RadioButtons(std::vector<const char*> names);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker CheckList(std::vector<const char*> names);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Color(QStringList* customColors = nullptr);
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker PenStyle();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker BrushStyle();
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker FontName();

}  // namespace controls
}  // namespace orv
