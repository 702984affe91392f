// Named pictures that several controls show by their index or name.
#pragma once

#include <QStringList>
#include <vector>

#include "base/observer_list.h"
#include "drawing/changes/batch.h"
#include "drawing/pictures/picture.h"

namespace orv {

class TZWDePictureList;

enum class TZWDePictureChangeAction { zwpcaChanged, zwpcaDestroyed };

// A control's callback for changes of the picture lists with which it is registered.
class ORVDRAWENGR_EXPORT TZWDePictureNotifier {
 public:
  std::function<void(TZWDePictureList& sender, TZWDePictureChangeAction action)> OnChange;
};

class ORVDRAWENGR_EXPORT TZWDePictureListItem {
 public:
  explicit TZWDePictureListItem(TZWDePictureList& list);

  TPicture& Picture() { return FPicture; }
  const TPicture& Picture() const { return FPicture; }
  const QString& Caption() const { return FCaption; }
  void SetCaption(const QString& value) { Set(FCaption, value); }
  const QStringList& Description() const { return FDescription; }
  void SetDescription(const QStringList& value) { Set(FDescription, value); }
  const QString& Name() const { return FName; }
  void SetName(const QString& value) { Set(FName, value); }
  // The name; if that is empty, the caption; if both are, the name of this class.
  QString GetDisplayName() const;

  void Assign(const TZWDePictureListItem& source);

  void* Data = nullptr;  // for the code that uses the list; not owned

 private:
  template <typename T>
  void Set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    DoChanged();
  }
  void DoChanged();

  TZWDePictureList& FList;
  TPicture FPicture;
  QString FCaption;
  QStringList FDescription;
  QString FName;
  bool FInUpdate = false;
};

class ORVDRAWENGR_EXPORT TZWDePictureList {
 public:
  TZWDePictureList() = default;
  TZWDePictureList(const TZWDePictureList&) = delete;
  TZWDePictureList& operator=(const TZWDePictureList&) = delete;
  ~TZWDePictureList();

  int Count() const { return static_cast<int>(FItems.size()); }
  TZWDePictureListItem& Items(int index) { return *FItems.at(static_cast<size_t>(index)); }
  TZWDePictureListItem& Add();
  void Clear();
  void Assign(const TZWDePictureList& source);

  // Returns null for an index outside the list and for an unknown name. Names are found in any
  // letter case.
  const TPicture* GetPicture(int index) const;
  const TPicture* GetPicture(const QString& name) const;

  // Changes within a batch are not reported, and neither is its end: call NotifyAll afterwards.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate() { FBatch.End(); }
  bool InUpdate() const { return FBatch.IsOpen(); }
  void NotifyAll() { ItemsChanged(TZWDePictureChangeAction::zwpcaChanged); }

  // The list does not own its notifiers. A notifier that is destroyed before the list must be
  // unregistered first.
  void RegisterNotifier(TZWDePictureNotifier& notifier) { FNotifiers.Add(notifier); }
  void UnregisterNotifier(TZWDePictureNotifier& notifier) { FNotifiers.Remove(notifier); }

 private:
  friend class TZWDePictureListItem;
  void ItemsChanged(TZWDePictureChangeAction action);

  std::vector<std::unique_ptr<TZWDePictureListItem>> FItems;
  base::ObserverList<TZWDePictureNotifier> FNotifiers;
  TNesting FBatch;
};

// A control's reference to its picture list, null for none. It is reset when the list is destroyed.
class ORVDRAWENGR_EXPORT TPictureListLink {
 public:
  // `changed` is called after each change of the list, and when SetList replaces the list.
  explicit TPictureListLink(std::function<void()> changed);
  TPictureListLink(const TPictureListLink&) = delete;
  TPictureListLink& operator=(const TPictureListLink&) = delete;
  ~TPictureListLink();

  TZWDePictureList* List() const { return FList; }
  void SetList(TZWDePictureList* value);

 private:
  std::function<void()> FChanged;
  TZWDePictureList* FList = nullptr;
  TZWDePictureNotifier FNotifier;
};

}  // namespace orv
