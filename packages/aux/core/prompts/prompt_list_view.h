// The scrolling column in which prompt boxes stand. A TzelPromptGroupItem fills it.
#pragma once

#include <QScrollArea>

#include "zelcore09_export.h"

class QLabel;
class QVBoxLayout;

namespace orv {

class ZELCORE09_EXPORT TPromptListView : public QScrollArea {
  Q_OBJECT

 public:
  explicit TPromptListView(QWidget* parent = nullptr);

  // Shown while there are no items. It is a key.
  void SetEmptyText(const char* text);

  // Takes the item over.
  void InsertItem(int index, QWidget& item);
  // The item is deleted later, since one of its own signals may be the cause.
  void RemoveItem(QWidget& item);

 private:
  void RenewTabOrder();

  int ItemCount() const;

  QVBoxLayout* FColumn;  // the items, the empty text and a stretch
  QLabel* FEmptyText;
};

}  // namespace orv
