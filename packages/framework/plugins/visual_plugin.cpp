#include "packages/framework/plugins/visual_plugin.h"

#include <QScopedValueRollback>

#include "packages/framework/interfaces/services.h"

namespace orv {

void TzelVisualPluginBaseClass::RegisterServices() {
  Service<IZelVisualServices>()->RegisterModule(*this, GetPluginName());
}

void TzelVisualPluginBaseClass::UnRegisterServices() {
  Service<IZelVisualServices>()->UnRegisterModule(*this);
}

void TzelVisualPluginBaseClass::BringPluginToFront() {
  // ActivatePage makes the host call this function again.
  if (FIsComingToFront) return;
  const QScopedValueRollback coming(FIsComingToFront, true);
  const auto isActive = [](const TzelPage* page) { return page && !page->isHidden(); };
  if (!FPages.empty() && std::ranges::none_of(FPages, isActive))
    HostApp()->ActivatePage(FPages.front());
  ChangeZOrder();
}

TzelPage& TzelVisualPluginBaseClass::AddPage(const char* caption) {
  auto* const page = new TzelPage(caption);
  page->Plugin = this;
  FPages.emplace_back(page);
  HostApp()->AddPage(page);
  return *page;
}

void TzelVisualPluginBaseClass::ShowMenuEntries() {
  for (TzelPage* const page : FPages) HostApp()->ShowPage(page);
}

void TzelVisualPluginBaseClass::HideMenuEntries() {
  for (TzelPage* const page : FPages) HostApp()->HidePage(page);
}

void TzelVisualPluginBaseClass::RemoveMenuEntries() {
  for (TzelPage* const page : std::exchange(FPages, {}))
    if (page) HostApp()->RemovePage(page);
}

}  // namespace orv
