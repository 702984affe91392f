// The page "User keywords", on which the user adds, changes and deletes words.
#pragma once

#include <QWidget>

#include "plugins/tools/token_catalog/dialog/user_model.h"

class QSortFilterProxyModel;

namespace orv {

class TGridView;

namespace keywords {

class TUserPage : public QWidget {
 public:
  explicit TUserPage(TUserKeywords& keywords);

  void Load();
  // Stores the keyword that is being typed. False when it was refused; the user has seen why.
  bool Post();

 private:
  void AddCommands();
  void Append();
  void Edit();
  void Delete();
  // If a keyword was refused, shows the reason and returns true.
  bool ShowRefusal();

  TUserModel* FModel;
  QSortFilterProxyModel* FSorted;
  TGridView* FView;
  QString FRefusal;
};

}  // namespace keywords
}  // namespace orv
