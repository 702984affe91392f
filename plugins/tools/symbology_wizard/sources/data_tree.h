// What a data link can follow in a document, in eight categories: its widgets, the fields of its
// databases and the kinds of variable.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

class TzelDatalink;
class TzelObjectsDB;

namespace bcwizard {

class TDataTree : public QTreeWidget {
 public:
  // Without a document it says "No data".
  explicit TDataTree(TzelObjectsDB* label);

  // Makes the link's source the current entry; none without one.
  void ShowDataLink(const TzelDatalink& link);
  // False, and the link stays, when the current entry is no source or is refused; the user has seen
  // why.
  bool LinkToCurrent(TzelDatalink& link);

  // The user has made another entry the current one.
  std::function<void()> OnChoose;

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  struct TEntry;

  TEntry& AddCategory(const char* caption, const char* icon, size_t count);
  void AddWidgets(const char* caption, const char* icon, const auto& widgets);
  void AddDatabases();
  void AddVariables();
  void ListFields(TEntry& datasource);
  TEntry* Find(const std::function<bool(const TEntry&)>& test);

  TzelObjectsDB* FLabel;
  bool FIsShowingLink = false;
};

}  // namespace bcwizard
}  // namespace orv
