// The base class of a host's services object, which is ApplicationServices for as long as it lives.
#pragma once

#include "packages/framework/interfaces/services.h"

namespace orv {

class TzelPfPluginManager;

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPfStandardApplicationServices
    : public QObject,
      public IZelPluginServices,
      public IZelHostVersionServices {
  Q_OBJECT
  Q_INTERFACES(orv::IZelPluginServices orv::IZelHostVersionServices)

 public:
  explicit TzelPfStandardApplicationServices(TzelPfPluginManager& manager);
  ~TzelPfStandardApplicationServices() override;

  void RegisterPlugin(QObject& plugin) override;
  void UnRegisterPlugin(QObject& plugin) override;
  TzelHostIdentity GetHostVersion() const override;

 private:
  TzelPfPluginManager& FManager;
};

// The version of the suite, which all its programs and packages share.
ZELCOREPLUGINFRAMEWORK_EXPORT TzelHostIdentity SuiteVersion();

}  // namespace orv
