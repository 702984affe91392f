// Shows tool tips for the time that the user has set. It also supports controls with different tool
// tips for each position of the mouse, such as the editor with its shapes.
#pragma once

#include <QObject>
#include <set>

namespace orv {

class THostSettings;

class TzelRegisterForOfficeHint : public QObject {
 public:
  explicit TzelRegisterForOfficeHint(const THostSettings& settings);

  // Registers a class of controls, which includes its derived classes.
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
