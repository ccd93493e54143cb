// What the service's pages share. Whatever comes from outside is shown as text, never as markup.
const asked = new URLSearchParams(location.search);

async function post(path, request) {
  const reply = await fetch("/" + path, { method: "POST", body: JSON.stringify(request) });
  return reply.json();
}

function add(parent, tag, text = "") {
  const element = document.createElement(tag);
  element.textContent = text;
  return parent.appendChild(element);
}

function section(title, text = "") {
  const sheet = add(document.body, "section");
  add(sheet, "h2", title);
  add(sheet, "div", text);
  return sheet;
}
