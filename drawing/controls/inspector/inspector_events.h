// The events with which the owner of an inspector filters, translates and converts its contents.
#pragma once

#include "drawing/controls/inspector/access/object_inspector.h"

namespace orv {

class TzelVTCustomEditorLink;

// Handlers may replace the text in `value`.
using TzelGetSetValueEvent =
    std::function<void(const TPublishedProperty& property, QString& value)>;

struct TInspectorEvents {
  // These two events filter the rows when an object is passed to the inspector.
  TBeforeEvalPropertyEvent OnBeforeEvalProperty;
  TAddCategoryEvent OnBeforeAddCategory;
  // Translates the names of categories, properties and enumerators.
  std::function<QString(const QString& text)> OnTranslate;

  // Fired when the user begins to edit a row. The link is null where the inspector has no editor,
  // as for colours, pens and fonts. A handler that opens a dialog should defer that to the event
  // loop.
  std::function<void(TzelVTCustomEditorLink* link, const TPublishedProperty& property)>
      OnCreateEditor;
  // Fired when the editor has its value and is about to be shown. Numbers have a
  // Tzel_MFCustomNumEdit, enumerations a Tzel_MFCustomComboEdit.
  std::function<void(QWidget& editor, const TPublishedProperty& property)> OnSetEditorProperties;

  // The OnGet events convert a value before it is shown, the OnSet events an edited one before it
  // is written. Real numbers have the decimal separator of QLocale(); edits/number_format.h reads
  // and writes them.
  TzelGetSetValueEvent OnGetFloatValue;
  TzelGetSetValueEvent OnGetStringValue;
  TzelGetSetValueEvent OnGetBooleanValue;  // for enumerations other than Boolean
  TzelGetSetValueEvent OnGetOtherValue;    // for integers and sets
  TzelGetSetValueEvent OnSetFloatValue;
  TzelGetSetValueEvent OnSetStringValue;
  TzelGetSetValueEvent OnSetBooleanValue;
  TzelGetSetValueEvent OnSetIntegerValue;

  // Wraps each change of the object by an edited value. The handler has to call `write`, which
  // makes the change.
  std::function<void(const std::function<void()>& write)> OnWrite;

  // The format of real numbers, as FormatFloat defines it.
  QString FloatFormat = QStringLiteral("0.##");

  QString Translate(const QString& text) const { return OnTranslate ? OnTranslate(text) : text; }
  void Write(const std::function<void()>& write) const { OnWrite ? OnWrite(write) : write(); }
};

}  // namespace orv
