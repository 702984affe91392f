// Lets the tool tips of the program stay as long as the user has set, and shows those
// that controls make up themselves for
// the place under the mouse, such as the editor's for a shape.
#pragma once

#include <QObject>
#include <set>

namespace orv {

class THostSettings;

class TzelRegisterForOfficeHint : public QObject {
 public:
  explicit TzelRegisterForOfficeHint(const THostSettings& settings);

  // Descendants of a class count too.
  void RegisterClass(const QMetaObject& controlClass) { FClasses.insert(&controlClass); }
  void UnRegisterClass(const QMetaObject& controlClass) { FClasses.erase(&controlClass); }
  bool FindClass(const QMetaObject& controlClass) const;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  const THostSettings& FSettings;
  std::set<const QMetaObject*> FClasses;
};

}  // namespace orv
