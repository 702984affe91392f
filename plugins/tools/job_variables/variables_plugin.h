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
  // So that a label that is being loaded does not show another one's values.
  void OnBeforeNewDocument(TzelDocument& document) override { OnActiveDocumentChange(&document); }
  // After a load that failed, the label that prints is not the one that was heard of last.
  void OnStartPrinting(TzelDocument& document) override { OnActiveDocumentChange(&document); }
};

}  // namespace orv
