// The records of a dataset in a table that sorts, filters and groups, with a navigator and a menu
// of view settings. It follows the dataset when that is opened anew, closed or destroyed.
#pragma once

#include <QWidget>

#include "container/datasets/data_source.h"
#include "host/print_dialogs/record_grid/record_table_view.h"

class QLabel;
class QMenu;
class QToolBar;

namespace orv {

class TFormStorage;
class TGroupBar;

class TRecordGrid : public QWidget, private TDataLink {
  Q_OBJECT

 public:
  // `hasSelection` adds the columns "Select" and "Qty".
  explicit TRecordGrid(bool hasSelection, QWidget* parent = nullptr);
  ~TRecordGrid() override;

  // Shows the records of `dataset`. `layout` is an earlier result of Layout(), or empty.
  void Bind(TDataSet* dataset, const TDefaultQuantity& quantity, const QByteArray& layout);
  QByteArray Layout() const;

  void LoadSettings(const TFormStorage& storage);
  void SaveSettings(TFormStorage& storage) const;

  // Reads the records again when the user presses F5. Throws Ezel when that fails.
  std::function<void()> ReadAgain;

  // Writes the ticked records and their quantities into the request.
  void WriteSelection(TzelPrintQty& qty);

 private:
  // A setting that the user switches on and off in the menu.
  struct TSetting {
    QAction* Action;
    const char* Key;
    bool Default;
  };

  void ActiveChanged() override;
  void DataSetChanged() override { ActiveChanged(); }
  void DataSetScrolled() override {}

  QToolBar* BuildNavigator();
  void AddSelectionActions();
  void AddSettings(QAction& columnsButton);
  QAction* AddSetting(const char* name, const char* caption, const char* key, bool byDefault,
                      const std::function<void(bool)>& apply);
  void OfferColumns(QMenu& menu);

  void Reload(const QByteArray& layout);
  void ResetColumns();
  void RestoreDefault();
  void Refresh();
  void ChangeOrder(const std::function<void(TRecordOrder&)>& change);
  void CurrentRowChanged();
  void ShowCounts();

  const bool FHasSelection;
  TDataSource FDatasource;
  TDefaultQuantity FQuantity;
  QByteArray FLayoutWhileClosed;
  TRecordModel* FModel;
  TRecordTableView* FView;
  TGroupBar* FGroupBar;
  QLabel* FFooter;
  QLabel* FInfo;
  QAction* FSyncMode = nullptr;
  QAction* FShowGrid = nullptr;
  std::vector<TSetting> FSettings;
};

}  // namespace orv
