// The wizard's page on which a label stock is chosen from the media catalogue, with its ribbons.
#pragma once

#include <QWidget>

class QTreeWidget;

namespace orv {

class TPictureView;
class TzelLayoutProperties;

class TStockPage : public QWidget {
  Q_OBJECT

 public:
  TStockPage();

  // Lists the media catalogue, unless this has already been done. If the catalogue is unsuitable,
  // this is reported, and the list remains empty.
  void ListStocks();
  bool HasChoice() const { return LabelID() != 0; }
  void Fill(TzelLayoutProperties& layout) const;

 signals:
  void ChoiceChanged();
  void ChoiceConfirmed();

 private:
  int64_t LabelID() const;
  void AddStockRows();
  void ShowChoice();

  QTreeWidget* FStocks;
  QTreeWidget* FRibbons;
  TPictureView* FPreview;
};

}  // namespace orv
