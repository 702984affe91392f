// Fixture for tests of the label model: starts the model, creates a document, and can save it to a
// file and load it again.
#pragma once

#include <gtest/gtest.h>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"
#include "drawing/xml/xml_values.h"
#include "model/document/objects_db.h"
#include "model/start.h"

namespace orv::testing {

struct TStartedModel {
  TStartedModel() { StartModel(); }
  TStartedModel(const TStartedModel&) = delete;
  ~TStartedModel() { StopModel(); }
};

// Returns the XML that an object or a part writes, in an element "o".
inline QString XmlOf(const auto& object) {
  pugi::xml_document document;
  object.SaveToXML(document.append_child("o"));
  return QString::fromUtf8(xml::ToText(document));
}

// Parses XML and converts to its root element, which is valid as long as this object exists:
// part.LoadFromXML(TParsed("<o/>")).
class TParsed {
 public:
  explicit TParsed(QAnyStringView text) {
    EXPECT_TRUE(xml::Parse(FDocument, text.toString().toUtf8()));
  }
  operator pugi::xml_node() const { return FDocument.document_element(); }

 private:
  pugi::xml_document FDocument;
};

class DocumentTest : public ::testing::Test {
 protected:
  // Creates an object and adds it to the container, or to the active layer when that is null.
  template <typename T>
  T& Add(TZWDeContainer* container = nullptr) {
    auto shape = MakeShape<T>();
    T& added = *shape;
    (container ? container : Document.GetActiveLayer())->Add(std::move(shape));
    return added;
  }

  QString PathOf(const char* name) const { return FromHostPath(Folder / name); }

  // Creates a document whose load errors are added to Errors.
  std::unique_ptr<TzelObjectsDB> NewDocument() {
    auto document = std::make_unique<TzelObjectsDB>();
    document->OnObjectsDBLoadError = [this](auto&, auto*, const QString& text, int) {
      Errors += text;
    };
    document->OnDocumentLoadError = [this](auto&, auto, const QString& text) { Errors += text; };
    return document;
  }

  // Saves Document to a file and loads it into a new document.
  std::unique_ptr<TzelObjectsDB> Reload() {
    if (Document.FileName().isEmpty()) Document.SetFileName(PathOf("label.zel"));
    Document.Save(false);
    auto loaded = NewDocument();
    loaded->SetFileName(Document.FileName());
    EXPECT_EQ(loaded->Load(), kLoaded);
    return loaded;
  }

  // Returns the object with this name. Throws when there is none or it is not a T.
  template <typename T>
  static T& Named(const TzelObjectsDB& document, const QString& name) {
    auto* const found = dynamic_cast<T*>(document.ShapeByName(name));
    if (!found) throw std::runtime_error("No object " + name.toStdString());
    return *found;
  }

  const TStartedModel Model;
  const base::testing::TemporaryFolder Folder;
  QStringList Errors;
  TzelObjectsDB Document;
};

}  // namespace orv::testing
