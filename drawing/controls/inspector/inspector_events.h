// How the owner of an inspector chooses, translates and converts what it shows.
#pragma once

#include "drawing/controls/inspector/access/object_inspector.h"

namespace orv {

class TzelVTCustomEditorLink;

// The handler may replace the text.
using TzelGetSetValueEvent =
    std::function<void(const TPublishedProperty& property, QString& value)>;

struct TInspectorEvents {
  // These two count when an object is given to the inspector.
  TBeforeEvalPropertyEvent OnBeforeEvalProperty;
  TAddCategoryEvent OnBeforeAddCategory;
  // For the names of categories, properties and enumerators.
  std::function<QString(const QString& text)> OnTranslate;

  // The user begins to edit a row. The link is null where the inspector has no editor, as for
  // colours, pens and fonts. A handler that opens a dialog should do so later, from the event loop.
  std::function<void(TzelVTCustomEditorLink* link, const TPublishedProperty& property)>
      OnCreateEditor;
  // The editor holds the value and is about to be shown. Numbers have a Tzel_MFCustomNumEdit,
  // enumerations a Tzel_MFCustomComboEdit.
  std::function<void(QWidget& editor, const TPublishedProperty& property)> OnSetEditorProperties;

  // Before a value is shown, and before an edited one is written. Real numbers have the decimal
  // separator of QLocale(); edits/number_format.h reads and writes them.
  TzelGetSetValueEvent OnGetFloatValue;
  TzelGetSetValueEvent OnGetStringValue;
  TzelGetSetValueEvent OnGetBooleanValue;  // for enumerations other than Boolean
  TzelGetSetValueEvent OnGetOtherValue;    // for integers and sets
  TzelGetSetValueEvent OnSetFloatValue;
  TzelGetSetValueEvent OnSetStringValue;
  TzelGetSetValueEvent OnSetBooleanValue;
  TzelGetSetValueEvent OnSetIntegerValue;

  // Around the change of the object by an edited value, which `write` does.
  std::function<void(const std::function<void()>& write)> OnWrite;

  // As FormatFloat takes it.
  QString FloatFormat = QStringLiteral("0.##");

  QString Translate(const QString& text) const { return OnTranslate ? OnTranslate(text) : text; }
  void Write(const std::function<void()>& write) const { OnWrite ? OnWrite(write) : write(); }
};

}  // namespace orv
