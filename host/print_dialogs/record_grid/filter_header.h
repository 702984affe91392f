// The header of the record grid, with a field for a filter below the name of each column.
#pragma once

#include <QHeaderView>
#include <QMap>
#include <QTimer>

class QLineEdit;

namespace orv {

class TFilterHeader : public QHeaderView {
  Q_OBJECT

 public:
  explicit TFilterHeader(QWidget* parent);

  // Makes empty filter fields for the columns from `first` to the last.
  void CreateFilters(int first);
  // The texts of the filters, by column.
  QMap<int, QString> Filters() const;
  // Immediately applies the text that the user is typing, without waiting for a pause.
  void FlushTyping();
  void PlaceFilters();

  QSize sizeHint() const override;

 signals:
  void FiltersChanged();

 protected:
  void updateGeometries() override;
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  int FilterHeight() const;

  QMap<int, QLineEdit*> FEdits;
  QTimer FPause;
};

}  // namespace orv
