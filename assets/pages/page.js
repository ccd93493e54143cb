// What the service's pages share. Whatever comes from outside is shown as text, never as markup.
const asked = new URLSearchParams(location.search);

const friends = document.createElement("div");
for (const kind of ["strawberry", "orange", "blueberry"])
  Object.assign(friends.appendChild(new Image()), { src: `/img/report/friend-${kind}.webp`, alt: "" });
document.querySelector("header").prepend(...friends.children);

async function post(path, request) {
  const reply = await fetch("/" + path, { method: "POST", body: JSON.stringify(request) });
  return reply.json();
}

// Whose page this is: the title takes the child's name.
async function nameChild(userId, title) {
  const reply = await post("qembo/user/get-user", { userId });
  const name = reply.data?.nickname;
  if (name) document.title = document.querySelector("h1").textContent = name + title;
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
