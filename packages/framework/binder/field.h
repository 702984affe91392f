// A field of a dialog. It is a row with a caption and a control, and is owned by its binder.
#pragma once

#include "packages/framework/binder/field_control.h"

class QFormLayout;

namespace orv {

// Convert values of any type between a subject and a control.
template <typename T>
QVariant ToFieldValue(const T& value) {
  if constexpr (std::is_enum_v<T>)
    return static_cast<qlonglong>(value);
  else
    return QVariant::fromValue(value);
}

template <typename T>
T FromFieldValue(const QVariant& value) {
  if constexpr (std::is_enum_v<T> || (std::is_integral_v<T> && !std::is_same_v<T, bool>))
    return static_cast<T>(value.toLongLong());
  else
    return value.value<T>();
}

class ZELCOREPLUGINFRAMEWORK_EXPORT TFormField {
 public:
  // Adds its row to the form. `onEdit` is the field's coupling; it runs after the user's changes
  // and never while the field is loaded or set.
  TFormField(QFormLayout& form, const char* caption, const char* hint, const TControlMaker& make,
             std::function<void()> onEdit);
  TFormField(const TFormField&) = delete;
  TFormField& operator=(const TFormField&) = delete;

  const char* Caption() const { return FCaption; }
  template <typename Widget = QWidget>
  Widget& Control() const {
    return *static_cast<Widget*>(FControl.Widget);
  }

  template <typename T>
  T Value() const {
    return FromFieldValue<T>(FControl.Value());
  }
  // Shows a value that a coupling has computed. It is stored as if the user had entered it.
  template <typename T>
  void Set(const T& value) {
    Show(ToFieldValue(value));
    Touch();
  }
  // Like Set, but an unchanged field remains unchanged. This is for fields that only show a
  // consequence of other fields.
  template <typename T>
  void Follow(const T& value) {
    IsTouched() ? Set(value) : Load(ToFieldValue(value));
  }
  // Makes sure that the field is stored, even if it still has the value that was loaded.
  void Touch() { FIsSet = true; }

  // Shows the subject's value, and makes the field untouched.
  void Load(const QVariant& value);
  bool IsTouched() const { return FIsSet || FControl.Value() != FLoaded; }

  // Sets the tool tip from two translation keys.
  void SetHint(const char* title, const char* note);
  // Sets the text that an empty field shows, from its translation key.
  void SetPlaceholder(const char* key);

  void ShowUnit(bool inInches);
  // Enables or disables the control and its caption.
  void SetEnabled(bool value);
  void SetVisible(bool value);

 private:
  void Show(const QVariant& value);

  QFormLayout& FForm;
  const char* FCaption;
  TFieldControl FControl;
  QVariant FLoaded;  // value that the control shows, which may be limited or rounded
  bool FIsSet = false;
  bool FIsShowing = false;
};

}  // namespace orv
