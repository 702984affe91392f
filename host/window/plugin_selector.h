// The ribbon's buttons for the visual plug-ins that ask for one, in columns of three.
#pragma once

#include <QWidget>

namespace orv {

class TPluginSelector : public QWidget {
 public:
  TPluginSelector();

  void SetModules(const QObjectList& modules);
};

}  // namespace orv
