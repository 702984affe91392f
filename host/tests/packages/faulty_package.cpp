// A package with an error. The macro FAULT selects the error, and the package is built once for
// each.
#include "packages/framework/plugins/package.h"

namespace orv {

enum class TFault { None, Register, CreateModule, Init, DestroyModule, NoInterface };
constexpr TFault kFault = TFault::FAULT;

void FailIn(TFault step) {
  if (step == kFault) throw std::runtime_error("it broke");
}

class TFaultyPlugin : public TzelPluginBaseClass {
 public:
  TFaultyPlugin() : TzelPluginBaseClass({"test.Faulty", "Faulty", "", "A test plug-in"}) {}

  void RegisterServices() override { FailIn(TFault::Register); }
  void CreateModule(QWidget&) override { FailIn(TFault::CreateModule); }
  void Init(IZelHostAppInterface& host) override {
    FailIn(TFault::Init);
    TzelPluginBaseClass::Init(host);
  }
  void DestroyModule() override { FailIn(TFault::DestroyModule); }
};

struct TBareObject : QObject {
  void RegisterServices() {}
  void UnRegisterServices() {}
};

using TPlugin = std::conditional_t<kFault == TFault::NoInterface, TBareObject, TFaultyPlugin>;

}  // namespace orv

ORV_PLUGIN_PACKAGE(orv::TPlugin)
