// Keeps the prompt boxes of a list in order, connects them with a document, and informs its owner
// about events in them. The owner must delete a prompt's box before the prompt is destroyed, and
// must call SetObjectsDB(nullptr) before the document is destroyed. Must be used on the user
// interface's thread.
//
//   TzelPromptGroupItem group(list);
//   group.SetObjectsDB(&document);
//   group.Add(MakePromptBox(prompt));
#pragma once

#include <QPointer>
#include <functional>

#include "common/text/translate.h"
#include "packages/aux/core/prompts/compound_prompt_box.h"
#include "packages/aux/core/prompts/prompt_list_view.h"

class QMenu;

namespace orv {

class TZWDeShapeBase;
class TzelDBConnection;
class TzelDBConnections;
class TzelObjectsDB;

// Whether the existing boxes are removed when another document is set.
enum class TzelPromptGroupMode { zelpgmExclusive, zelpgmCumulative };

class ZELCORE09_EXPORT TzelPromptGroupItem {
 public:
  using TBoxPtr = std::unique_ptr<TzelCustomPromptBox>;
  using TOnPromptUpdateEvent = std::function<void(TzelPromptGroupItem& sender, TzelPrompt&)>;

  // The list must outlive the group.
  explicit TzelPromptGroupItem(TPromptListView& list) : FList(list) {}
  TzelPromptGroupItem(const TzelPromptGroupItem&) = delete;
  TzelPromptGroupItem& operator=(const TzelPromptGroupItem&) = delete;
  virtual ~TzelPromptGroupItem();

  TzelObjectsDB* ObjectsDB() const { return FObjectsDB; }
  void SetObjectsDB(TzelObjectsDB* value);

  int Count() const { return static_cast<int>(FPromptElems.size()); }
  // The box at this index; null for an index outside the list.
  TzelCustomPromptBox* Get(int index) const;
  // The box at this point of the screen; null for none.
  TzelCustomPromptBox* BoxAt(QPoint screenPoint) const;

  TzelCustomPromptBox& Add(TBoxPtr box) { return Insert(Count(), std::move(box)); }
  // Inserts a box. An index outside the list appends it.
  TzelCustomPromptBox& Insert(int index, TBoxPtr box);
  // Returns the document's compound prompt that holds the association, and adds a box for it if it
  // is active.
  TzelCompoundPrompt* AddCompoundPrompt(const TzelCompoundPromptItem& association, int insertIndex);

  // The Delete functions ignore a missing box. They may be called while the box is committing a
  // value.
  void Delete(int index);
  void Delete(const TzelCustomPromptBox& box) { Delete(IndexOf(box)); }
  void Delete(const TzelPrompt& prompt) { Delete(IndexOf(prompt)); }
  void Clear();

  // The index of a box; -1 for none. A compound box is found by each of its prompts.
  int IndexOf(const TzelCustomPromptBox& box) const;
  int IndexOf(const QString& promptName) const;
  int IndexOf(const TzelPrompt& prompt) const;

  // Returns the compound prompt of the last box that contains this association, or a prompt of this
  // name. Only the search by name includes boxes for other documents.
  TzelCompoundPrompt* FindCompoundPrompt(const TzelCompoundPromptItem& association) const;
  TzelCompoundPrompt* FindCompoundPrompt(const QString& promptName) const;
  TzelCompoundPrompt* CompoundPromptByItemName(const QString& promptName) const;

  void FocusFirst();

  TzelPromptGroupMode Mode = TzelPromptGroupMode::zelpgmExclusive;
  // Translation keys of the captions in boxes that are added afterwards.
  const char* ValueCaption = N_("Value");
  const char* DisplayTextCaption = N_("DisplayText");
  // The context menus of the boxes and their text fields. The group does not own them.
  QPointer<QMenu> PopupMenu;
  QPointer<QMenu> EditPopup;

  // Called after a box has set the value of its prompt. This is not recorded for undo.
  TOnPromptUpdateEvent OnPromptChange;
  // Called when a lookup box has a value for a prompt that is no longer a lookup prompt.
  TOnPromptUpdateEvent OnForcePromptUpdate;
  // Called when the records of a lookup cannot be read.
  std::function<void(TzelDBConnections& sender, TzelDBConnection&, const QString& message)> OnError;
  std::function<void(TzelCustomPromptBox& sender, TZWDeShapeBase& prompt)> OnItemDblClick;

 protected:
  std::function<void()> FOnAddRemovePrompt;

 private:
  friend class TzelCustomPromptBox;

  // Returns whether the label shows the table in which the prompt looks up its entry.
  bool ShowsTableOf(TzelPrompt& prompt) const;
  void Commit(TzelPrompt& prompt, const QString& text);
  void ReportLookupError(TzelPrompt& prompt, const QString& message) const;
  bool IsOfDocument(const TzelCustomPromptBox& box) const;
  int FindFirst(const std::function<bool(const TzelCustomPromptBox&)>& test) const;
  TzelCompoundPrompt* FindLastCompound(
      const std::function<bool(const TzelCustomPromptBox&, TzelCompoundPrompt&)>& test) const;

  TPromptListView& FList;
  std::vector<TzelCustomPromptBox*> FPromptElems;
  TzelObjectsDB* FObjectsDB = nullptr;
};

}  // namespace orv
