// The edit in which a layer manager renames a layer.
#pragma once

#include <QLineEdit>

namespace orv {

class TZWDeCustomLayerManager;

class TZWDeLayerEdit : public QLineEdit {
 public:
  explicit TZWDeLayerEdit(TZWDeCustomLayerManager& owner);

  // Ends the edit from an event handler, which no exception may leave: a refusal is shown instead.
  void Commit();

 protected:
  bool event(QEvent* event) override;
  void focusOutEvent(QFocusEvent* event) override;

 private:
  bool HandleKey(const QKeyEvent& key);

  TZWDeCustomLayerManager& FOwner;
};

}  // namespace orv
