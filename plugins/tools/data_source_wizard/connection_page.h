// The page with all connections of one type. If there are none, it shows an introduction.
#pragma once

#include <QWidget>

#include "plugins/tools/data_source_wizard/boxes/connection_box.h"

class QLabel;

namespace orv::dbwizard {

class TConnectionPage : public QWidget {
 public:
  TConnectionPage(TConnectionKind kind, TzelObjectsDB& label);

  int Count() const { return static_cast<int>(FBoxes.size()); }
  void Add(const TConnectionDraft& draft);
  std::vector<TConnectionDraft> Drafts() const;

  std::function<void()> OnAddRemoveConnection;

 private:
  void AddNew();
  void Delete(TzelCustomConnectionBox& box);
  void CountChanged();

  const TConnectionKind FKind;
  TzelObjectsDB& FLabel;
  QAction* FAddConnection;
  QLabel* FIntroduction;
  QVBoxLayout* FColumn;
  std::vector<TzelCustomConnectionBox*> FBoxes;
};

}  // namespace orv::dbwizard
