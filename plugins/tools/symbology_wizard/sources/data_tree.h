// All sources that a data link can follow in a document, in eight categories: the document's
// widgets, the fields of its databases and the kinds of variable.
#pragma once

#include <QTreeWidget>
#include <functional>

namespace orv {

class TzelDatalink;
class TzelObjectsDB;

namespace bcwizard {

class TDataTree : public QTreeWidget {
 public:
  // `label` may be null; the tree then shows the text "No data".
  explicit TDataTree(TzelObjectsDB* label);

  // Makes the link's source the current entry. Without a source, no entry is current.
  void ShowDataLink(const TzelDatalink& link);
  // Links to the current entry. If the entry is not a source, or the link refuses it, shows a
  // message, leaves the link unchanged and returns false.
  bool LinkToCurrent(TzelDatalink& link);

  // Called when the user has made another entry the current one.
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
