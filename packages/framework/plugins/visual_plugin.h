// The base of plug-ins that have a window, an icon in the host's selector or pages in its ribbon.
#pragma once

#include <QPointer>

#include "packages/framework/plugins/plugin_base.h"
#include "packages/framework/ribbon/page.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelVisualPluginBaseClass : public TzelSVCPluginBaseClass,
                                                                public IZelVisualModule {
  Q_OBJECT
  Q_INTERFACES(orv::IZelVisualModule)

 public:
  using TzelSVCPluginBaseClass::TzelSVCPluginBaseClass;
  ~TzelVisualPluginBaseClass() override { RemoveMenuEntries(); }

  // Registers the plug-in as a visual module under its name. Overrides must call this function,
  // too.
  void RegisterServices() override;
  void UnRegisterServices() override;

  void AfterShowPlug(QWidget*) override {}
  void OnPluginIconClick() override { BringPluginToFront(); }
  // Activates the plug-in's first ribbon page, unless one of its pages is active, and calls
  // ChangeZOrder.
  void BringPluginToFront() override;
  bool ShowInPluginSelector() const override { return true; }

  // Adds a ribbon page, which has no tab until ShowMenuEntries. May be called only after Init.
  TzelPage& AddPage(const char* caption);
  void ShowMenuEntries();
  void HideMenuEntries();
  void RemoveMenuEntries();

 protected:
  // Raises the plug-in's window.
  virtual void ChangeZOrder() {}

 private:
  std::vector<QPointer<TzelPage>> FPages;
  bool FIsComingToFront = false;
};

}  // namespace orv
