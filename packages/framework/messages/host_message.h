// Messages between the windows of the host and the plug-ins. A window can be any QObject, and
// receives messages in customEvent. Objects in a message may be destroyed before it arrives, so it
// contains guarded pointers, and the identifiers of devices. Messages must be sent in the user
// interface's thread.
#pragma once

#include <QEvent>
#include <QPointer>
#include <QString>
#include <variant>

#include "zelcorepluginframework_export.h"

namespace orv {

// The comments describe the contents of the messages.
enum TMessageNumber {
  // Messages to the main window of the host.
  WM_HOSTAFTERSHOW = 0x401,
  WM_HOSTNEWDOCUMENT = 0x40B,  // a TNewDocumentAction
  WM_HOSTOPENDOCUMENT = 0x40C,
  WM_HOSTOPENANDPRINT = 0x40D,  // a file name; without one, the user chooses a file
  WM_HOSTSHOWSETTINGS = 0x40E,
  WM_HOSTAPPSHUTDOWN = 0x40F,
  WM_HOSTOPENSAMPLE = 0x410,
  WM_HOSTCLOSEDOCUMENT = 0x411,  // the document
  WM_HOSTNEXTCOMMANDFILE = 0x412,
  WM_HOSTSHOWWARNING = 0x415,      // a TTaskMsgRec
  WM_HOSTSHOWDEVICES = 0x4DD,      // the value is not 0 for the document's devices
  WM_DESIGNERPAGECHANGED = 0x4DE,  // the index of the designer's tab
  WM_DEVICECANBEREMOVED = 0x4E0,   // the device

  // Messages from the host to its listeners.
  WM_APPSTYLECHANGED = 0x4C8,         // the TzelAppStyle
  WM_APPSETTINGSCHANGED = 0x4C9,      // the value is not 0 if the language has changed
  WM_PRINTERSETTINGSCHANGED = 0x4CA,  // the number of native devices

  // Messages from a communication kernel to the windows that are registered with it.
  WM_DEVICESTATUSCHANGED = 0x4DC,  // the device

  // Messages from drivers and spoolers to the progress window of a print request. They contain the
  // driver stream.
  WM_GDIJOBSTART = 0x4D2,
  WM_JOBEND = 0x4D3,  // contains the driver stream or the device
  WM_GDILABELDONE = 0x4D4,
  WM_GDIJOBPROGRESS = 0x4D5,
  WM_GDIJOBSTEP = 0x4D6,
  WM_JOBANIMATIONSTOP = 0x4D7,  // without content
  WM_QUILLANJOBSTART = 0x4E6,
  WM_QUILLANSTREAMREADY = 0x4E7,
  WM_QUILLANJOBPROGRESS = 0x4E9,  // the value is the number of steps
  WM_QUILLANJOBSTEP = 0x4EA,
};

struct TTaskMsgRec {
  QString TitleString;
  QString AString;
};

// The ID() of a device in the host's list.
enum class TDeviceID : uint32_t {};

class ZELCOREPLUGINFRAMEWORK_EXPORT THostMessage : public QEvent {
 public:
  using TContent = std::variant<std::monostate, QPointer<QObject>, TDeviceID, QString, TTaskMsgRec>;

  THostMessage(TMessageNumber number, int value = 0) : THostMessage(number, TContent(), value) {}
  THostMessage(TMessageNumber number, QObject* object, int value = 0)
      : THostMessage(number, TContent(QPointer(object)), value) {}
  THostMessage(TMessageNumber number, TContent content, int value = 0);

  // The event as a host message; null for any other event.
  static const THostMessage* From(const QEvent* event);

  TMessageNumber Number() const { return FNumber; }
  int Value() const { return FValue; }
  // The content of type T; null when the message has another content.
  template <typename T>
  const T* Content() const {
    return std::get_if<T>(&FContent);
  }
  template <typename T>
  T* Object() const {
    const auto* const object = Content<QPointer<QObject>>();
    return object ? qobject_cast<T*>(object->data()) : nullptr;
  }

  THostMessage* clone() const override { return new THostMessage(FNumber, FContent, FValue); }

 private:
  TMessageNumber FNumber;
  TContent FContent;
  int FValue;
};

// SendMessage returns when the window has handled the message. A message of PostMessage is lost
// when its window is deleted first. Both ignore a null window.
ZELCOREPLUGINFRAMEWORK_EXPORT void SendMessage(QObject* window, THostMessage&& message);
ZELCOREPLUGINFRAMEWORK_EXPORT void PostMessage(QObject* window, const THostMessage& message);

}  // namespace orv
