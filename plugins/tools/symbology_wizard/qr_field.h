// A text in a QR code, typed or linked. The field has an edit, and buttons that create and remove
// the link.
#pragma once

#include <QWidget>

class QGridLayout;
class QLabel;

namespace orv {

class TzelBCConstructionItem;
class TzelObjectsDB;

namespace bcwizard {

class TQRField {
 public:
  // Its controls become the next row of the grid. `label` may be null.
  TQRField(QGridLayout& grid, bool isMemo, TzelObjectsDB* label);

  // Edits the item in place. Hides the field if `item` is null.
  void Show(const char* caption, TzelBCConstructionItem* item);

 private:
  void ShowItem();
  void Typed(const QString& text);
  void Link();
  void RemoveLink();

  TzelObjectsDB* FLabel;
  TzelBCConstructionItem* FItem = nullptr;
  QLabel* FCaption;
  QWidget* FEdit;
  const char* FTextProperty;
  QWidget* FLinkButton;
  QWidget* FRemoveButton;
  QLabel* FSourceName;
};

}  // namespace bcwizard
}  // namespace orv
