// The bar above the record grid that shows by which fields it is grouped, and changes that.
#pragma once

#include <QToolBar>

namespace orv {

class TRecordModel;

class TGroupBar : public QToolBar {
  Q_OBJECT

 public:
  explicit TGroupBar(const TRecordModel& model);

 signals:
  void GroupsChosen(const QList<int>& columns);

 private:
  void ShowGroups();
  void OfferFields(QMenu& menu);

  const TRecordModel& FModel;
  QList<QAction*> FGroupButtons;
};

// Returns the field's name as the text of an action. "&" is escaped, because it would mark a
// shortcut letter.
QString ActionText(QString fieldName);

}  // namespace orv
