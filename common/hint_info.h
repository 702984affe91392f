// The content of a rich hint, which shapes, controls and plug-ins fill and the host shows.
#pragma once

#include <QPoint>
#include <QString>
#include <QStringList>

namespace orv {

struct TzelHintInfo {
  QString Title;
  QStringList Notes;  // one entry a line of the hint text
  bool ShowHelp = false;

  void Clear() { *this = {}; }
  // A hint that only offers help has nothing to show.
  bool IsEmpty() const { return Title.isEmpty() && Notes.isEmpty(); }
};

// What a control or a shape implements so that the hint window can ask it.
class IzelOfficeHint {
 public:
  // `point` is in the pixels of the asking control's client area.
  virtual void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) = 0;

 protected:
  ~IzelOfficeHint() = default;
};

}  // namespace orv
