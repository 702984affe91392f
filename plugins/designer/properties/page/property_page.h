// A page of the properties dialog, or a group on a page. It is created once and opened for one
// object after another. When it is closed, it keeps no data of the object.
#pragma once

#include <QWidget>

#include "common/text/translate.h"
#include "packages/framework/binder/binder.h"
#include "plugins/designer/fields/field_lists.h"
#include "plugins/designer/properties/page/edit_session.h"

namespace orv {

struct TPageHelp {
  const char* Title = "";  // a translation key
  QString Body;            // rich text
};

class TPropertyPage : public QWidget {
 public:
  virtual bool AppliesTo(const TZWDeShapeBase& object) const = 0;

  void Open(TEditSession& session, TZWDeShapeBase& object);
  void Close();
  bool IsOpen() const { return FSession != nullptr; }

  virtual std::vector<TFormField*> Fields() const = 0;
  virtual bool IsTouched() const;
  // Called before any page stores its values. The dialog stays open when this function throws or
  // returns false.
  virtual bool Check(TZWDeShapeBase& /*object*/) { return true; }
  virtual void Store(TZWDeShapeBase& object) = 0;
  // Called after all pages have stored, for values that depend on other pages.
  virtual void StoreLast(TZWDeShapeBase& /*object*/) {}
  // Called when the user has removed the object's data link.
  virtual void LinkRemoved() {}

  virtual TPageHelp Help() const { return {}; }
  std::function<void()> OnHelpChange;

 protected:
  virtual void Load(TZWDeShapeBase& object) = 0;
  virtual void Unload() {}

  TEditSession& Session() const { return *FSession; }

  // Writes the fields that the user has changed; for a new object, all fields.
  template <typename Subject>
  static void StoreRows(const TBinder<Subject>& binder, Subject& object) {
    IsNewObject(object) ? binder.StoreAll(object) : binder.Store(object);
  }

 private:
  TEditSession* FSession = nullptr;
};

template <typename... Classes>
bool IsOneOf(const TZWDeShapeBase& object) {
  return (dynamic_cast<const Classes*>(&object) || ...);
}

}  // namespace orv
