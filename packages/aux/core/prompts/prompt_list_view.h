// The scrolling column in which prompt boxes stand. A TzelPromptGroupItem fills it.
#pragma once

#include <QScrollArea>

#include "zelcore09_export.h"

class QVBoxLayout;

namespace orv {

class ZELCORE09_EXPORT TPromptListView : public QScrollArea {
  Q_OBJECT

 public:
  explicit TPromptListView(QWidget* parent = nullptr);

  // Takes the item over.
  void InsertItem(int index, QWidget& item);
  // The item is deleted later, since one of its own signals may be the cause.
  void RemoveItem(QWidget& item);

 private:
  void RenewTabOrder();

  QVBoxLayout* FColumn;
};

}  // namespace orv
