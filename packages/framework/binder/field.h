// One field of a dialog as it stands on the screen. Its binder owns it.
#pragma once

#include "packages/framework/binder/field_control.h"

class QFormLayout;

namespace orv {

// How values of any type travel between a subject and a control.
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
  // For couplings: the value is stored, as if the user had entered it.
  template <typename T>
  void Set(const T& value) {
    Show(ToFieldValue(value));
    Touch();
  }
  // For a coupling that only shows what follows by itself: an untouched field stays untouched.
  template <typename T>
  void Follow(const T& value) {
    IsTouched() ? Set(value) : Load(ToFieldValue(value));
  }
  // It is stored even if it has the value that was loaded.
  void Touch() { FIsSet = true; }

  // Shows what the subject has. The field is untouched from here on.
  void Load(const QVariant& value);
  bool IsTouched() const { return FIsSet || FControl.Value() != FLoaded; }

  // Both take keys.
  void SetHint(const char* title, const char* note);
  void SetPlaceholder(const char* key);

  void ShowUnit(bool inInches);
  // With its label.
  void SetEnabled(bool value);
  void SetVisible(bool value);

 private:
  void Show(const QVariant& value);

  QFormLayout& FForm;
  const char* FCaption;
  TFieldControl FControl;
  QVariant FLoaded;  // as the control took it, which may be limited or rounded
  bool FIsSet = false;
  bool FIsShowing = false;
};

}  // namespace orv
