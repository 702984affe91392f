// What all windows of the designer share. The plug-in fills it when the host starts it; before
// that, and in tests, its members are null. For the user interface's thread only.
#pragma once

namespace orv {

class IZelHostAppInterface;
class TzelIniFile;

struct TDesignerContext {
  IZelHostAppInterface* HostApp = nullptr;
  // "Designer.ini", in which windows remember their places and values. It outlives them.
  TzelIniFile* IniFileStorage = nullptr;
};

TDesignerContext& DesignerContext();

}  // namespace orv
