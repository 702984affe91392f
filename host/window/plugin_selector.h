// The buttons of visual plug-ins in the ribbon. They are arranged in columns of three.
#pragma once

#include <QWidget>

namespace orv {

class TPluginSelector : public QWidget {
 public:
  TPluginSelector();

  void SetModules(const QObjectList& modules);
};

}  // namespace orv
