// The tab "Offsets" of a date's settings: seven offsets, each a fixed number or a linked value.
#pragma once

#include <QWidget>

#include "packages/framework/binder/binder.h"

class QListWidget;
class QListWidgetItem;

namespace orv {

class TLinkEdit;
class TSourceLinker;
class TzelDateTime;
class TzelDateTimeOffset;

class TOffsetsTab : public QWidget {
 public:
  TOffsetsTab();

  // Shows the offsets of `copy`, and writes every edit into it at once. Both arguments must live as
  // long as the tab can be used.
  void Edit(TzelDateTime& copy, TSourceLinker& linker);
  std::function<void()> OnEdit;

 private:
  void AddSettings(QBoxLayout& column);
  TzelDateTimeOffset& Selected() const;
  void ShowSelected();
  void ShowType();
  void ItemChecked(QListWidgetItem* item);
  void Edited();

  TzelDateTime* FCopy = nullptr;
  TSourceLinker* FLinker = nullptr;
  QListWidget* FList;
  TBinder<TzelDateTimeOffset> FBinder;
  TFormField* FIsLinked = nullptr;
  TFormField* FValue = nullptr;
  TLinkEdit* FSource = nullptr;
};

}  // namespace orv
