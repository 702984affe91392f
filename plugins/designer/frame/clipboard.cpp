#include "plugins/designer/frame/clipboard.h"

#include <QRegularExpression>
#include <set>

#include "common/text/translate.h"
#include "drawing/editor/clipboard/clipboard.h"
#include "drawing/editor/clipboard/clipboard_document.h"
#include "drawing/xml/xml_values.h"
#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/frame/each_selected.h"

namespace orv {
namespace {

// If the object is completely outside the label, moves it to the label's bottom right corner.
void BringOntoLabel(TZWDeShapeBase& shape, const TRectF& label) {
  // Members of a group move with their group, and data widgets have no position.
  const bool isOnLayer = shape.GetOwner() && shape.GetOwner()->AsLayer();
  if (!isOnLayer || dynamic_cast<TzelCustomLayoutWidget*>(&shape)) return;
  const TRectF r = shape.GetRotatedBounds();
  const bool touches =
      r.Left < label.Right && r.Right > label.Left && r.Top < label.Bottom && r.Bottom > label.Top;
  if (!touches) shape.MoveByWithRef(label.Right - r.Right, label.Bottom - r.Bottom);
}

TZWDeShapeBase* PasteText(TzelObjectsDB& document, TZWDeLayer& layer) {
  const QString content = ZelClipboard().GetAsText().trimmed();
  if (content.isEmpty()) return nullptr;
  auto* const text = static_cast<TzelText*>(document.AddObject(TzelLayoutObject::zelText));
  {
    const TShapeUpdate update(*text);
    text->SetText(content);
    text->TextFont().AssignRec(layer.ObjectsDefaultProperties().Font);
  }
  text->SetMMPosition(TZWDeShapeRefPos::zwrpTopLeft, 0, 0);
  return text;
}

TZWDeShapeBase* PastePicture(TzelObjectsDB& document) {
  TPicture pasted;
  ZelClipboard().AssignTo(pasted);
  auto* const picture = static_cast<TzelPicture*>(document.AddObject(TzelLayoutObject::zelImage));
  const TShapeUpdate update(*picture);
  picture->Picture().Assign(pasted);
  picture->Picture().SetTransparent(true);
  const auto inMM = [](int pixels) {
    return static_cast<float>(pixels) / CoordsPixelsPerMMConvertValue;
  };
  picture->SetMMBounds(0, 0, inMM(pasted.Width()), inMM(pasted.Height()));
  return picture;
}

void PasteForeign(TZWDeEditor& editor, TzelObjectsDB& document) {
  TZWDeLayer& layer = *editor.GetActiveLayer();
  const TShapeUpdate update(layer);
  if (ZelClipboard().HasText()) {
    editor.Select(PasteText(document, layer));
  } else if (ZelClipboard().HasPicture()) {
    editor.Select(PastePicture(document));
  }
}

bool HasClients(TZWDeShapeBase* shape) {
  const IzelLinkedWidget* const widget = AsWidget(shape);
  return widget && widget->GetClientCount() > 0;
}

bool IsInCompoundPrompt(TZWDeShapeBase* shape) {
  const auto* const prompt = dynamic_cast<TzelPrompt*>(shape);
  return prompt && prompt->CompoundPromptItem();
}

// Asks the user before deleting the selection. Each question is asked only once for all objects.
bool ConfirmDeleting(TZWDeEditor& editor) {
  const auto agrees = [&](bool (*concerns)(TZWDeShapeBase*), const QString& question) {
    return std::ranges::none_of(editor.Selections(), concerns) ||
           ShowTaskDialog(&editor, {.Title = Tr("Confirm"),
                                    .Content = question,
                                    .Icon = QMessageBox::Question,
                                    .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
               TModalResult::mrYes;
  };
  return agrees(HasClients,
                Tr("One or more objects in your selection have linked clients. Deleting these "
                   "objects will also remove the links.\nAre you sure?")) &&
         agrees(IsInCompoundPrompt,
                Tr("One or more prompt in your selection is associated in a compound prompt. "
                   "Deleting these objects will also remove the association.\nAre you sure?"));
}

// Returns the identifiers of the sources that the pasted objects show, but that the label lacks.
std::set<uint32_t> MissingSources(TzelObjectsDB& document) {
  static const QRegularExpression kSource("<DLSID>([1-9][0-9]*)<");
  const QString pasted =
      QString::fromUtf8(ZelClipboard().GetBuffer(TzelClipboard::zelClipboardFormatID));
  std::set<uint32_t> sources;
  for (const QRegularExpressionMatch& match : kSource.globalMatch(pasted))
    sources.insert(match.captured(1).toUInt());
  std::erase_if(sources, [&](uint32_t id) {
    return document.WidgetList().FindWidgetByID(id) || document.FindDatasourceByID(id);
  });
  return sources;
}

// Gives the label the variables, such as the name of the user, that the pasted objects show on
// another open label.
void BringVariables(TzelDocument& document) {
  TZWDeLayer* const layer = document.ObjectsDB().GetActiveLayer();
  if (!layer || !document.Documents()) return;
  for (const uint32_t id : MissingSources(document.ObjectsDB())) {
    for (TzelDocument* const other : document.Documents()->Items()) {
      const auto* const source = dynamic_cast<const TzelCustomVariable*>(
          other->ObjectsDB().WidgetList().FindWidgetByID(id));
      if (!source) continue;
      auto variable = TzelVariableFactory::CreateVariable(&source->VariableItem()->Class());
      if (!variable) continue;
      variable->AssignID(*source);
      layer->Add(std::move(variable));
      break;
    }
  }
}

// Warns the user about pasted objects whose source is missing, such as a text whose counter is on
// another label.
void TellLostSources(TZWDeEditor& editor, TzelObjectsDB& document) {
  if (MissingSources(document).empty()) return;
  ShowTaskDialog(
      &editor, {.Title = Tr("Paste"),
                .Content = Tr("Some of the pasted objects show data that this label does not have, "
                              "such as a counter or a database field. They are no longer linked."),
                .Icon = QMessageBox::Warning});
}

void AppendProfile(pugi::xml_node root, const TzelLaserParams& parameters) {
  pugi::xml_node node = root.append_child("o");
  node.append_attribute("Class") = parameters.ClassName();
  parameters.SaveToXML(node);
}

}  // namespace

void HandlePastingAndDeleting(TZWDeEditor& editor, TzelDocument& owner) {
  TzelObjectsDB& document = owner.ObjectsDB();
  editor.OnBeforeLoadingDuringPaste = [&](TZWDeSurface&, TZWDeShapeBase& shape) {
    shape.ObjectsDB = &document;
  };
  editor.OnAfterLoadingDuringPaste = [&](TZWDeSurface&, TZWDeShapeBase& shape) {
    BringOntoLabel(shape, document.GetBounds());
  };
  editor.OnAfterPasteFromClipboard = [&](TZWDeSurface&) {
    BringVariables(owner);
    document.CheckForDependencies();
    TellLostSources(editor, document);
  };
  editor.OnPasteCustomClipboardFormats = [&](TZWDeSurface&, const QString&, bool&) {
    PasteForeign(editor, document);
  };
  editor.OnBeforeDeleteSelection = [&](TZWDeSurface&, bool& canDelete) {
    canDelete = ConfirmDeleting(editor);
  };
}

void EditPaste(TZWDeEditor& editor) {
  if (!editor.GetActiveLayer()) throw EzelException(Tr("Shape can not be created outside a layer"));
  editor.PasteFromClipboard();
}

void CopyProfile(const TZWDeEditor& editor) {
  if (editor.SelectionCount() == 0) return;
  pugi::xml_document document;
  const pugi::xml_node root = BeginClipboardDocument(document);
  for (TZWDeShapeBase* const shape : editor.Selections()) {
    auto* const laser = dynamic_cast<IzelLaserParameters*>(shape);
    if (!laser) continue;
    AppendProfile(root, laser->GetFLParams());
    AppendProfile(root, laser->GetDPLParams());
  }
  ZelClipboard().SetBuffer(TzelClipboard::zelClipboardProfileFormatID, xml::ToText(document));
}

void PasteProfile(TZWDeEditor& editor) {
  pugi::xml_document document;
  const pugi::xml_node root = ReadClipboardDocument(
      document, ZelClipboard().GetBuffer(TzelClipboard::zelClipboardProfileFormatID));
  if (std::ranges::distance(root.children("o")) != 2) return;
  const pugi::xml_node first = root.child("o");
  ChangeSelected<IzelLaserParameters>(editor, [&](IzelLaserParameters& laser) {
    laser.GetFLParams().LoadFromXML(first);
    laser.GetDPLParams().LoadFromXML(first.next_sibling("o"));
  });
}

}  // namespace orv
