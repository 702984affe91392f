#include "driver/ui/frame/page.h"

#include <utility>

#include "base/text.h"
#include "driver/ui/frame/help_topics.h"

namespace thermui {

Window* PageData::WindowOf(int templateNumber) const {
  const auto found = OpenPages.find(templateNumber);
  return found == OpenPages.end() ? nullptr : &found->second->Controls();
}

void PageData::Send(int templateNumber, int command) const {
  const auto found = OpenPages.find(templateNumber);
  if (found != OpenPages.end()) found->second->Command(command, Notification::Clicked);
}

Page::Page(PageData& data, int templateNumber, int helpTopic)
    : FData(data), FTemplate(templateNumber), FHelpTopic(helpTopic ? helpTopic : templateNumber) {}

bool Page::Open(Window& window) {
  FWindow = &window;
  FCovered = std::exchange(FData.OpenPages[FTemplate], this);
  window.Show(kHelp, HasHelp());
  try {
    Init();
    return true;
  } catch (const std::exception& error) {
    window.ShowMessage(base::ToUtf16(error.what()), Translate("Error"), MessageIcon::Error);
    Close();
    return false;
  }
}

void Page::Command(int control, Notification notification) {
  switch (control) {
    case kOk:
      if (Accept()) FWindow->End(kOk);
      break;
    case kCancel:
      FWindow->End(kCancel);
      break;
    case kHelp:
      OpenHelpTopic(*FWindow, FHelpTopic);
      break;
    case kApplyCommand:
      Apply();
      break;
    case kReloadCommand:
      Reload();
      break;
    default:
      OnCommand(control, notification);
  }
}

void Page::Close() {
  if (FCovered)
    FData.OpenPages[FTemplate] = FCovered;
  else
    FData.OpenPages.erase(FTemplate);
  FWindow = nullptr;
}

bool Page::Accept() {
  Apply();
  return true;
}

void Page::ShowError(int text) const {
  FWindow->ShowMessage(LoadResString(text), Translate("Error"), MessageIcon::Error);
}

bool Page::CheckStored(uint32_t result) const {
  if (result == platform::ERROR_SUCCESS) return true;
  FWindow->ShowMessage(Translate("The settings could not be stored.") + u'\n' +
                           Translate(platform::ErrorText(result)),
                       Translate("Error"), MessageIcon::Error);
  return false;
}

}  // namespace thermui
