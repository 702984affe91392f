// The objects that all windows of the designer share. The plug-in sets them when the host starts
// it. Before that, and in tests, they are null. May be used only on the user interface's thread.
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
