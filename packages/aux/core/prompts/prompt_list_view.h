// A scrollable column with prompt boxes, which are inserted by a TzelPromptGroupItem.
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

  // Sets the translation key of the text that is shown while there are no items.
  void SetEmptyText(const char* text);

  // Inserts the item, and takes ownership of it.
  void InsertItem(int index, QWidget& item);
  // Removes the item. It is deleted later, because this function may have been called by one of its
  // own signals.
  void RemoveItem(QWidget& item);

 private:
  void RenewTabOrder();

  int ItemCount() const;

  QVBoxLayout* FColumn;  // the items, the empty text and a stretch
  QLabel* FEmptyText;
};

}  // namespace orv
