// One text of a QR code, typed or linked: an edit with buttons that make and remove the link.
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

  // It edits the item in place. Null hides the field.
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
