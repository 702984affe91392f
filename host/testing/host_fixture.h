// Runs the real host in a temporary root folder, for tests of the host and of plug-ins.
#pragma once

#include <gmock/gmock.h>

#include <QTest>
#include <QThreadPool>

#include "base/testing/temporary_root.h"
#include "common/testing/print_qt.h"
#include "common/threads/waiter.h"
#include "host/services/app_services.h"
#include "host/settings/host_settings.h"
#include "host/start/session.h"
#include "host/window/main_window.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/plugins/package.h"
#include "packages/framework/translation/language.h"

namespace orv::testing {

class HostTest : public ::testing::Test {
 protected:
  HostTest() {
    UseLanguage("en_US");
    ApplyAppStyle(TzelAppStyle::Silver);
    Create();
  }

  // Cancelled queries may still run in these threads. The application would delete their database
  // connections when it ends.
  ~HostTest() override { WaitingThreads().waitForDone(); }

  // Adds a plug-in whose code is linked into the test. Has to be called before Start.
  template <typename Plugin>
  Plugin& Add() {
    Host->PluginManager().Load(Plugin::staticMetaObject.className(),
                               {TPackage<Plugin>::Register, TPackage<Plugin>::UnRegister});
    return *TPackage<Plugin>::ThisPlugin;
  }
  // Adds a built package, such as "QuillanDriver.bpl". Must be called before Start.
  void AddPackage(const QString& fileName) { Host->PluginManager().PackageList.append(fileName); }

  void Start() {
    Host->LoadPlugins([](const QString&) {});
    Host->LoadConfiguration();
    Host->show();
    ASSERT_TRUE(QTest::qWaitFor(
        [&] { return Host->GetApplicationState() != TApplicationState::Starting; }));
  }

  // Makes a new host in the same root folder, not yet started. Close the old one first if it has to
  // save its settings.
  void Create(const QStringList& arguments = {}) {
    Host.reset();
    Settings = std::make_unique<THostSettings>();
    Host = std::make_unique<TfrmMain>(*Settings, arguments);
  }

  TzelDocuments& Documents() { return Host->GetDocuments(); }
  TzelDevices& Devices() { return Host->Services().GetDevicesList(); }

  const base::testing::TemporaryRoot Root;
  const THostSession Session;
  std::unique_ptr<THostSettings> Settings;
  std::unique_ptr<TfrmMain> Host;
};

}  // namespace orv::testing
