// Adds the variables of a print job: its printer, user, file, quantity and country.
#pragma once

#include "packages/framework/plugins/plugin_base.h"

namespace orv {

class TzelVariables : public TzelSVCPluginBaseClass {
  Q_OBJECT

 public:
  TzelVariables();
  ~TzelVariables() override;

  void UnRegisterServices() override;
  void Init(IZelHostAppInterface& hostApp) override;
  void OnActiveDocumentChange(TzelDocument* document) override;
  // While a label is being loaded, it must not show the values of another label.
  void OnBeforeNewDocument(TzelDocument& document) override { OnActiveDocumentChange(&document); }
  // After a label could not be loaded, the printed label may differ from the last one that the host
  // reported.
  void OnStartPrinting(TzelDocument& document) override { OnActiveDocumentChange(&document); }
};

}  // namespace orv
