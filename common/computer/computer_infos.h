// All information about the computer that programs request. Each part is created when it is first
// requested, and remains the same object.
#pragma once

#include <memory>

#include "common/computer/bios_info.h"
#include "common/computer/cpu_info.h"
#include "common/computer/identification.h"
#include "common/computer/key_info.h"
#include "common/computer/memory_info.h"
#include "common/computer/misc_info.h"
#include "common/computer/os_info.h"
#include "common/computer/ports.h"
#include "common/computer/power_info.h"
#include "common/computer/proxy_info.h"
#include "common/computer/screen_info.h"
#include "common/computer/security_info.h"
#include "common/computer/system_events.h"
#include "common/computer/system_folders.h"

namespace orv {

class TzelComputerInfos {
 public:
  TzelAPMInfo& GetAPMInfo() { return Made(FAPMInfo); }
  TzelBiosInfo& GetBIOSInfo() { return Made(FBIOSInfo); }
  TzelComLptPortsInfo& GetComLptPortsInfo() { return Made(FCommPortsInfo); }
  TzelCPUInfo& GetCPUInfo() { return Made(FCPUInfo); }
  TzelIdentification& GetIdentification() { return Made(FIdentification); }
  TzelKeyInfo& GetKeyInfo() { return Made(FKeyInfo); }
  TzelMemInfo& GetMemInfo() { return Made(FMemInfo); }
  TzelMiscInfo& GetMiscInfo() { return Made(FMiscInfo); }
  TzelOSInfo& GetOSInfo() { return Made(FOSInfo); }
  TzelProxyInfo& GetProxyInfo() { return Made(FProxyInfo); }
  TzelScreenInfo& GetScreenInfo() { return Made(FScreenInfo); }
  TzelSecurityInfo& GetSecurityInfo() { return Made(FSecurityInfo); }
  TzelSystemEvents& GetSystemEvents() { return Made(FSystemEvents); }
  TzelSystemFolders& GetSystemFolders() { return Made(FSystemFolders); }

 private:
  template <typename T>
  static T& Made(std::unique_ptr<T>& part) {
    if (!part) part = std::make_unique<T>();
    return *part;
  }

  std::unique_ptr<TzelAPMInfo> FAPMInfo;
  std::unique_ptr<TzelBiosInfo> FBIOSInfo;
  std::unique_ptr<TzelComLptPortsInfo> FCommPortsInfo;
  std::unique_ptr<TzelCPUInfo> FCPUInfo;
  std::unique_ptr<TzelIdentification> FIdentification;
  std::unique_ptr<TzelKeyInfo> FKeyInfo;
  std::unique_ptr<TzelMemInfo> FMemInfo;
  std::unique_ptr<TzelMiscInfo> FMiscInfo;
  std::unique_ptr<TzelOSInfo> FOSInfo;
  std::unique_ptr<TzelProxyInfo> FProxyInfo;
  std::unique_ptr<TzelScreenInfo> FScreenInfo;
  std::unique_ptr<TzelSecurityInfo> FSecurityInfo;
  std::unique_ptr<TzelSystemEvents> FSystemEvents;
  std::unique_ptr<TzelSystemFolders> FSystemFolders;
};

}  // namespace orv
