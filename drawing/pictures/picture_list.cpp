#include "drawing/pictures/picture_list.h"

#include <algorithm>

namespace orv {

TZWDePictureListItem::TZWDePictureListItem(TZWDePictureList& list) : FList(list) {
  FPicture.OnChange = [this] { DoChanged(); };
}

void TZWDePictureListItem::DoChanged() {
  if (!FInUpdate) FList.NotifyAll();
}

QString TZWDePictureListItem::GetDisplayName() const {
  if (!FName.isEmpty()) return FName;
  return FCaption.isEmpty() ? QStringLiteral("TZWDePictureListItem") : FCaption;
}

void TZWDePictureListItem::Assign(const TZWDePictureListItem& source) {
  FInUpdate = true;
  FPicture.Assign(source.FPicture);
  FCaption = source.FCaption;
  FName = source.FName;
  FDescription = source.FDescription;
  FInUpdate = false;
  DoChanged();
}

TZWDePictureList::~TZWDePictureList() {
  ItemsChanged(TZWDePictureChangeAction::zwpcaDestroyed);
}

TZWDePictureListItem& TZWDePictureList::Add() {
  FItems.push_back(std::make_unique<TZWDePictureListItem>(*this));
  NotifyAll();
  return *FItems.back();
}

void TZWDePictureList::Clear() {
  FItems.clear();
  NotifyAll();
}

void TZWDePictureList::Assign(const TZWDePictureList& source) {
  if (&source == this) return;
  {
    const THold<TZWDePictureList, &TZWDePictureList::BeginUpdate, &TZWDePictureList::EndUpdate>
        update(*this);
    FItems.clear();
    for (const auto& item : source.FItems) Add().Assign(*item);
  }
  NotifyAll();
}

const TPicture* TZWDePictureList::GetPicture(int index) const {
  return index >= 0 && index < Count() ? &FItems[static_cast<size_t>(index)]->Picture() : nullptr;
}

const TPicture* TZWDePictureList::GetPicture(const QString& name) const {
  const auto found = std::ranges::find_if(FItems, [&](const auto& item) {
    return item->Name().compare(name, Qt::CaseInsensitive) == 0;
  });
  return found == FItems.end() ? nullptr : &(*found)->Picture();
}

void TZWDePictureList::ItemsChanged(TZWDePictureChangeAction action) {
  if (action == TZWDePictureChangeAction::zwpcaChanged && InUpdate()) return;
  FNotifiers.ForEach([&](TZWDePictureNotifier& notifier) {
    try {
      if (notifier.OnChange) notifier.OnChange(*this, action);
    } catch (const std::exception&) {
      // When a control fails, the others must still be notified.
    }
  });
}

TPictureListLink::TPictureListLink(std::function<void()> changed) : FChanged(std::move(changed)) {
  FNotifier.OnChange = [this](TZWDePictureList&, TZWDePictureChangeAction action) {
    if (action == TZWDePictureChangeAction::zwpcaDestroyed) return SetList(nullptr);
    FChanged();
  };
}

TPictureListLink::~TPictureListLink() {
  if (FList) FList->UnregisterNotifier(FNotifier);
}

void TPictureListLink::SetList(TZWDePictureList* value) {
  if (value == FList) return;
  if (FList) FList->UnregisterNotifier(FNotifier);
  FList = value;
  if (FList) FList->RegisterNotifier(FNotifier);
  FChanged();
}

}  // namespace orv
