// The line edit with which a layer manager renames a layer.
#pragma once

#include <QLineEdit>

namespace orv {

class TZWDeCustomLayerManager;

class TZWDeLayerEdit : public QLineEdit {
 public:
  explicit TZWDeLayerEdit(TZWDeCustomLayerManager& owner);

  // Ends the edit. Event handlers call this, since no exception may leave them: an invalid name is
  // reported to the user instead.
  void Commit();

 protected:
  bool event(QEvent* event) override;
  void focusOutEvent(QFocusEvent* event) override;

 private:
  bool HandleKey(const QKeyEvent& key);

  TZWDeCustomLayerManager& FOwner;
};

}  // namespace orv
